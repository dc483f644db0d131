#pragma once

namespace Common {

/// A service bound to this interface is called once, after installation.
class IInitializable {
public:
    virtual ~IInitializable() = default;
    virtual void Initialize() = 0;
};

/// A service bound to this interface is called every frame.
class ITickable {
public:
    virtual ~ITickable() = default;
    virtual void Tick() = 0;
};

/// A service bound to this interface is called every fixed step.
class IFixedTickable {
public:
    virtual ~IFixedTickable() = default;
    virtual void FixedTick() = 0;
};

} // namespace Common
