/*
 * Lists the kinds of studio; `PhotoStudioService` uses their names as pool keys.
 */
#pragma once
#include "common/json/Describe.h"

namespace Korvane::Client {

enum class PhotoStudioType { Hero, Merchant, PlayerTeam, Portrait, Gacha, Chest };
DESCRIBE_ENUM(PhotoStudioType, Hero, Merchant, PlayerTeam, Portrait, Gacha, Chest)

} // namespace Korvane::Client
