#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// Writes one value into float properties of several graphics' materials. All users of a shared material change with
/// it; a `UiMaterialSplit` confines the change.
class MaterialProperties : public Component {
public:
    struct NormalizedRangeProperties {
        std::vector<Ref<Image>> Images;
        std::vector<Ref<RawImage>> RawImages;
        std::string PropertyName;
        BOOST_DESCRIBE_CLASS(NormalizedRangeProperties, (), (Images, RawImages, PropertyName), (), ())
    };

    float Value() const { return _value; }
    void SetValue(float value);
    void SetMaterials() const;

    BOOST_DESCRIBE_CLASS(MaterialProperties, (Component), (), (), (_value, _normalizedRangeProperties))

private:
    void Enabled() override { SetMaterials(); }

    float _value = 0;
    std::vector<NormalizedRangeProperties> _normalizedRangeProperties;
};

} // namespace Korvane::Client
