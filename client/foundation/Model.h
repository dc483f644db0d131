#pragma once
#include "common/events/Event.h"
#include "model/Records.h"

/// Makes the game's records known to the client under their own names.
namespace Korvane::Client {
using namespace Model;
using Common::Event; // or Model's would hide it in every header that follows
} // namespace Korvane::Client
