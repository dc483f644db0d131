#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "client/foundation/screens/UiBase.h"

/// Minimal components for trying out pools and the UI service.
namespace Korvane::Tools {

class TestComponent : public Engine::Component {
    BOOST_DESCRIBE_CLASS(TestComponent, (Engine::Component), (), (), ())
};

class PoolableTestComponent : public TestComponent, public Client::IPoolable {
public:
    int OnPulledFromPoolCount = 0, OnReturnedToPoolCount = 0;
    void OnPulledFromPool() override { ++OnPulledFromPoolCount; }
    void OnReturnedToPool() override { ++OnReturnedToPoolCount; }
    BOOST_DESCRIBE_CLASS(PoolableTestComponent, (TestComponent), (), (), ())
};

/// Records that it was initialised, and with which state.
class TestUiBase : public Client::UiBase {
public:
    bool Initialized = false;
    std::shared_ptr<Client::UiState> State;
    BOOST_DESCRIBE_CLASS(TestUiBase, (Client::UiBase), (), (), ())

private:
    void InitializeInternal() override {
        Initialized = true;
        State = _state;
    }
};

} // namespace Korvane::Tools
