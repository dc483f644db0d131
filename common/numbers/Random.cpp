#include "common/numbers/Random.h"
#include "common/errors/Errors.h"
#include <random>

namespace Common {

const MT64RandomFactory MT64RandomFactory::Instance;

template <class T> static void VerifyBounds(T minValue, T maxValue) {
    if (maxValue < minValue) throw ArgumentOutOfRangeException("minValue", "minValue can not be bigger than maxValue");
}

namespace {
class MT64Random : public IRandom {
public:
    explicit MT64Random(std::uint64_t seed) : _twister(seed) {}

    int Next(int minValue, int maxValue) override {
        VerifyBounds(minValue, maxValue);
        if (minValue == maxValue) return minValue;
        const std::uint64_t range = std::int64_t(maxValue) - minValue;
        return int(minValue + std::int64_t(Draw32() * range >> 32));
    }

    FixedPoint Next(FixedPoint minValue, FixedPoint maxValue) override {
        VerifyBounds(minValue, maxValue);
        if (minValue == maxValue) return minValue;
        const auto lowest = std::uint64_t(minValue.Raw());
        return FixedPoint::FromRaw(std::int64_t(lowest + _twister() % (std::uint64_t(maxValue.Raw()) - lowest)));
    }

private:
    std::uint64_t Draw32() { return _twister() >> 32; }

    std::mt19937_64 _twister;
};
} // namespace

std::unique_ptr<IRandom> MT64RandomFactory::Create(std::optional<int> seed) const {
    if (seed) return std::make_unique<MT64Random>(std::uint64_t(std::int64_t(*seed)));
    std::random_device source;
    const auto high = std::uint64_t(source()) << 32;
    return std::make_unique<MT64Random>(high | source());
}

} // namespace Common
