#pragma once

namespace Common {

/// Bound under this type, a service is called once when everything is installed.
class IInitializable {
public:
    virtual ~IInitializable() = default;
    virtual void Initialize() = 0;
};

/// Bound under this type, a service is called in every frame.
class ITickable {
public:
    virtual ~ITickable() = default;
    virtual void Tick() = 0;
};

/// Bound under this type, a service is called in every fixed step.
class IFixedTickable {
public:
    virtual ~IFixedTickable() = default;
    virtual void FixedTick() = 0;
};

} // namespace Common
