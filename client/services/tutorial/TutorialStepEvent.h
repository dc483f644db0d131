#pragma once
#include "common/json/Describe.h"
#include <optional>
#include <string>

namespace Korvane::Client {

/// The analytics event of a completed tutorial behaviour.
struct TutorialStepEvent {
    int Id = 0;
    std::string Description, Version;
    std::optional<std::string> Category;
};
BOOST_DESCRIBE_STRUCT(TutorialStepEvent, (), (Id, Description, Version, Category))

} // namespace Korvane::Client
