#pragma once
#include "common/numbers/FixedPoint.h"
#include <memory>
#include <optional>

namespace Common {

/// A generator of chance. With the same seed it gives the same values on every machine.
class IRandom {
public:
    virtual ~IRandom() = default;
    /// A value from minValue up to, not including, maxValue. Equal bounds give that value and draw nothing. Throws an
    /// ArgumentOutOfRangeException when maxValue is the smaller one.
    virtual int Next(int minValue, int maxValue) = 0;
    virtual FixedPoint Next(FixedPoint minValue, FixedPoint maxValue) = 0;
};

class IRandomFactory {
public:
    virtual ~IRandomFactory() = default;
    /// A new generator; one that nobody can foresee when there is no seed.
    virtual std::unique_ptr<IRandom> Create(std::optional<int> seed = {}) const = 0;
};

/// Makes 64-bit Mersenne Twisters, as the gateway does when it replays a battle.
class MT64RandomFactory : public IRandomFactory {
public:
    static const MT64RandomFactory Instance;
    std::unique_ptr<IRandom> Create(std::optional<int> seed = {}) const override;
};

} // namespace Common
