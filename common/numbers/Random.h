#pragma once
#include "common/numbers/FixedPoint.h"
#include <memory>
#include <optional>

namespace Common {

/// A random number generator. The same seed gives the same values on every machine.
class IRandom {
public:
    virtual ~IRandom() = default;
    /// A value in [minValue, maxValue). Equal bounds return that value without advancing the generator. Throws an
    /// ArgumentOutOfRangeException when maxValue is less than minValue.
    virtual int Next(int minValue, int maxValue) = 0;
    virtual FixedPoint Next(FixedPoint minValue, FixedPoint maxValue) = 0;
};

class IRandomFactory {
public:
    virtual ~IRandomFactory() = default;
    /// Creates a generator. Without a seed, it is seeded from the system's entropy.
    virtual std::unique_ptr<IRandom> Create(std::optional<int> seed = {}) const = 0;
};

/// Creates 64-bit Mersenne Twisters, the generator that the gateway uses to replay a battle.
class MT64RandomFactory : public IRandomFactory {
public:
    static const MT64RandomFactory Instance;
    std::unique_ptr<IRandom> Create(std::optional<int> seed = {}) const override;
};

} // namespace Common
