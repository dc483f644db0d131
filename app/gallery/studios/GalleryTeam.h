#pragma once
#include "client/main/leaderboards/dialogs/LeaderboardPublicPlayerProfileDialog.h"

namespace Korvane {
using namespace Engine;

/// Fills "gallery/events/Team", a contestant's team that no screen shows yet, with samples.
class GalleryTeam : public Component {
    void Started() override;
    BOOST_DESCRIBE_CLASS(GalleryTeam, (Component), (), (), ())
};

} // namespace Korvane
