#pragma once
#include "client/map/story/DungeonStoryDialog.h"

namespace Korvane::Client {

/// The analytics event of one speech bubble.
struct StoryDialogEvent {
    std::string Id;
    DungeonStoryDialogBehaviourAnalyticsDescription Details{};
};
BOOST_DESCRIBE_STRUCT(StoryDialogEvent, (), (Id, Details))

} // namespace Korvane::Client
