#include "client/widgets/Install.h"
#include "client/widgets/ParticleSystemPoolable.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallWidgets(Container&) {}

void RegisterWidgets() { ComponentTypes::Add<ParticleSystemPoolable>(); }

} // namespace Korvane::Client
