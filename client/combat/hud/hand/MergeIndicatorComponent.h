#pragma once
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include <map>

namespace Korvane::Client {
using namespace Engine;

/// Shows hints between the cards that would merge. Pair `index` is that card and the next.
class MergeIndicatorComponent : public Component {
public:
    /// Does nothing if the pair has a hint.
    void DisplayMergeEffect(int index, float middlePositionX);
    void HideMergeEffect(int index);
    void HideAllMergeIndicators();
    BOOST_DESCRIBE_CLASS(MergeIndicatorComponent, (Component), (), (), (_vfxMergeIndicatorPrefab, _container))

private:
    Template<SceneObject> _vfxMergeIndicatorPrefab;
    Ref<SceneObject> _container;
    std::map<int, Ref<SceneObject>> _mergeIndicators;
};

} // namespace Korvane::Client
