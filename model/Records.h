#pragma once
#include "common/data/Repository.h"
#include "common/json/Describe.h"
#include "common/lists/OrderedMap.h"
#include "common/numbers/DateTime.h"
#include "common/numbers/FixedPoint.h"
#include "common/numbers/Guid.h"
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// The game's records and their rules. Game data is passed as `std::shared_ptr<const T>`, a player's own records as
/// `std::shared_ptr<T>`.
namespace Korvane::Model {
using namespace Common;
}
