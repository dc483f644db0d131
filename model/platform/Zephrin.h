/*
 * Holds the messages for uploading, fetching and deleting assets and for managing the tags that
 * group them. An asset is addressed by its id together with a tag, and a tag's details list the
 * metadata of its assets. Most requests that take a Tag fall back to the default one, so a caller
 * working with another group has to set it each time.
 */
#pragma once
#include "common/http/HttpTransport.h"
#include "model/Records.h"

/// The platform's asset storage. Assets are grouped by tag.
namespace Korvane::Model::Zephrin {

// Inline gives all files that include this header one shared object.
inline constexpr const char* DefaultAssetsTag = "default_assets_tag";

struct AssetMetaData {
    std::int64_t Id = 0;
    std::string Hash;
    std::int64_t Modified = 0;
    std::string Name, Note;
    std::int64_t Size = 0;
    std::string Url;
};
BOOST_DESCRIBE_STRUCT(AssetMetaData, (), (Id, Hash, Modified, Name, Note, Size, Url))

/// An entry of the asset list that the platform sends to the game.
struct AssetInfo {
    // Carries no id or note, so an entry cannot by itself fill a GetAssetRequest.
    std::string Name, Hash, CdnUrl;
    std::int64_t Size = 0, Modified = 0;
};
BOOST_DESCRIBE_STRUCT(AssetInfo, (), (Name, Hash, CdnUrl, Size, Modified))

struct GetAssetRequest {
    // Deletion uses this type too, through the alias below. A field or default changed for
    // fetching changes deletion as well.
    std::int64_t Id = 0;
    std::string Tag = DefaultAssetsTag;
};
BOOST_DESCRIBE_STRUCT(GetAssetRequest, (), (Id, Tag))
using DeleteAssetRequest = GetAssetRequest;

struct GetAssetResponse : AssetMetaData, IResponse {};
// Only the metadata base is described; IResponse is left out. Uploads return this same type.
BOOST_DESCRIBE_STRUCT(GetAssetResponse, (AssetMetaData), ())
using UploadAssetResponse = GetAssetResponse;

struct DeleteAssetResponse : IResponse {};
BOOST_DESCRIBE_STRUCT(DeleteAssetResponse, (), ())

struct UploadAssetRequest {
    // Base64 turns every 3 bytes into 4 characters, so 300 bytes become 400. Size in the metadata
    // is a separate number and must not be taken from this string's length.
    std::string File; // its bytes in Base64
    std::string Hash, Name;
    std::optional<std::string> Note;
    std::string Tag = DefaultAssetsTag;
};
BOOST_DESCRIBE_STRUCT(UploadAssetRequest, (), (File, Hash, Name, Note, Tag))

struct CreateTagRequest {
    // A single optional rule beside the list in RuleIds. They are separate fields, and setting one
    // does not fill the other.
    std::optional<std::string> RuleId;
    std::string Name;
    std::vector<std::string> RuleIds;
    std::optional<std::string> HumanReadableName;
};
BOOST_DESCRIBE_STRUCT(CreateTagRequest, (), (RuleId, Name, RuleIds, HumanReadableName))

struct CreateTagResponse : IResponse {};
BOOST_DESCRIBE_STRUCT(CreateTagResponse, (), ())

struct GetTagDetailsRequest {
    std::string Tag = DefaultAssetsTag;
};
BOOST_DESCRIBE_STRUCT(GetTagDetailsRequest, (), (Tag))

struct GetTagDetailsResponse : IResponse {
    bool Locked = false;
    std::string HumanReadableName, Name, RuleId;
    std::vector<std::string> RuleIds;
    // Full metadata including ids, which can be used to fetch or delete the assets.
    std::vector<AssetMetaData> Assets;
};
BOOST_DESCRIBE_STRUCT(GetTagDetailsResponse, (), (Locked, HumanReadableName, Name, RuleId, RuleIds, Assets))

struct DeleteTagRequest {
    // Has no default, unlike the Tag fields above, so the tag to delete has to be named
    // explicitly.
    std::string Name;
};
BOOST_DESCRIBE_STRUCT(DeleteTagRequest, (), (Name))

struct DeleteTagResponse : IResponse {};
BOOST_DESCRIBE_STRUCT(DeleteTagResponse, (), ())

} // namespace Korvane::Model::Zephrin
