/*
 * Carries a text, its kind and a filter policy to the profanity filter and brings back a single
 * verdict.
 */
#pragma once
#include "common/http/HttpTransport.h"
#include "model/Records.h"

/// The platform's profanity filter for player text.
namespace Korvane::Model::Moderator {

enum class ContentType { Username, Chat };
DESCRIBE_ENUM(ContentType, Username, Chat)

struct FilterRequest {
    std::string Text;
    // Qualified because the field has the same name as its type.
    Moderator::ContentType ContentType{};
    std::string FilterPolicy;
};
BOOST_DESCRIBE_STRUCT(FilterRequest, (), (Text, ContentType, FilterPolicy))

struct FilterResponse : IResponse {
    // False until filled in, so an untouched response does not pass a text as valid.
    bool Valid = false;
};
BOOST_DESCRIBE_STRUCT(FilterResponse, (), (Valid))

} // namespace Korvane::Model::Moderator
