#include "engine/animation/tween/Punch.h"

namespace Engine {

namespace {
class PunchInterpolator final : public Interpolator {
public:
    PunchInterpolator(std::unique_ptr<Interpolator> offset, int swings, float elasticity)
        : _offset(std::move(offset)), _swings(swings), _elasticity(elasticity) {}

    void Begin() override { _offset->Begin(); }
    void Write(float progress) override {
        const int swing = std::min(int(progress * _swings), _swings - 1);
        _offset->Write(Blend(OffsetAfter(swing), OffsetAfter(swing + 1), Easing().At(progress * _swings - swing)));
    }
    bool Alive() const override { return _offset->Alive(); }
    bool Targets(const Tracked& target) const override { return _offset->Targets(target); }

private:
    float OffsetAfter(int swings) const {
        if (swings == 0 || swings == _swings) return 0;
        const float strength = 1 - float(swings - 1) / _swings;
        return swings % 2 == 1 ? strength : -strength * _elasticity;
    }

    const std::unique_ptr<Interpolator> _offset;
    const int _swings;
    const float _elasticity;
};
} // namespace

Tween Punch(std::unique_ptr<Interpolator> offset, double seconds, const PunchOptions& options) {
    const int swings = std::max(2, int(options.vibrato * seconds));
    return Tween::Start(std::make_unique<PunchInterpolator>(std::move(offset), swings, options.elasticity), seconds,
                        {.ease = Ease::Linear, .delay = options.delay});
}

} // namespace Engine
