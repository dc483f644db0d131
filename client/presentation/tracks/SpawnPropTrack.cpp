/*
 * Copies a prop under the parent on start, applies the clip's pose to it in each update and
 * destroys it on exit. While Prop is empty, updating and exiting do nothing.
 */
#include "client/presentation/tracks/SpawnPropTrack.h"
#include "client/services/resources/ResourceAssets.h"

namespace Korvane::Client {

void SpawnPropBehaviour::Started() {
    if (PropOption == "None" || !Parent) return;
    if (const auto original = LoadResourceProp(PropOption + "/" + PropOption)) Prop = Copy(*original, Parent);
}

void SpawnPropBehaviour::Updated(double, double) {
    if (!Prop) return;
    Prop->position = Position;
    Prop->angles = Rotation;
    Prop->scale = Scale * weight;
}

void SpawnPropBehaviour::Exited() {
    if (const auto prop = std::exchange(Prop, nullptr)) prop->Destroy();
}

} // namespace Korvane::Client
