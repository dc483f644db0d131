/*
 * Holds the rules that define player groups and the requests that match a player against them or
 * delete one. A rule contains one expression, which joins a flat list of criteria with an
 * operator; expressions do not nest.
 */
#pragma once
#include "common/http/HttpTransport.h"
#include "model/Records.h"

/// Rules that sort the platform's players into groups.
namespace Korvane::Model::Segmentation {

struct Criteria {
    std::string Op, Ref, Type;
    std::vector<std::string> Values;
};
BOOST_DESCRIBE_STRUCT(Criteria, (), (Op, Ref, Type, Values))

struct CriteriaExpression {
    // Qualified because the field has the same name as its type.
    std::vector<Segmentation::Criteria> Criteria;
    std::string Op, Type;
};
BOOST_DESCRIBE_STRUCT(CriteriaExpression, (), (Criteria, Op, Type))

struct SegmentationRule {
    std::string Id, AppId;
    // Off by default, so code that builds a rule has to enable it explicitly.
    bool Enabled = false;
    CriteriaExpression Expression;
    std::string Name, Type;
    std::vector<std::string> Labels;
};
BOOST_DESCRIBE_STRUCT(SegmentationRule, (), (Id, AppId, Enabled, Expression, Name, Type, Labels))

struct MatchPlayerProfileRequest {
    std::string PlayerId;
};
BOOST_DESCRIBE_STRUCT(MatchPlayerProfileRequest, (), (PlayerId))

struct MatchPlayerProfileResponse : IResponse {
    std::vector<SegmentationRule> Rules;
};
// The IResponse base is not listed, so its contents are not part of the described fields.
BOOST_DESCRIBE_STRUCT(MatchPlayerProfileResponse, (), (Rules))

struct DeleteRuleRequest {
    std::string RuleId;
};
BOOST_DESCRIBE_STRUCT(DeleteRuleRequest, (), (RuleId))

struct DeleteRuleResponse : IResponse {};
BOOST_DESCRIBE_STRUCT(DeleteRuleResponse, (), ())

} // namespace Korvane::Model::Segmentation
