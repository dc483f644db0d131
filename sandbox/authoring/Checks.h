#pragma once
#include "sandbox/authoring/Draft.h"

namespace Korvane::Sandbox::Authoring {

// What clients would stumble over becomes faults of the draft that the data was made from.

void CheckReferences(Draft& draft);
void CheckAbilities(const GameData& data, Draft& draft);
void CheckFighters(const GameData& data, Draft& draft);
void CheckMap(const GameData& data, Draft& draft);
void CheckRewards(const GameData& data, Draft& draft);
void CheckConfigs(const GameData& data, Draft& draft);

/// One of the items, for which something must hold.
struct Subject {
    Authoring::Draft& Draft;
    std::string Kind, Id;

    void Must(bool holds, const std::string& what) const {
        if (!holds) Draft.AddFault(Draft.GetOrigin(Kind, Id), what);
    }
};

} // namespace Korvane::Sandbox::Authoring
