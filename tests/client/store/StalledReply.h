#pragma once
#include "tests/client/Game.h"
#include <atomic>
#include <future>
#include <thread>

namespace Korvane::Client {

/// A slow gateway: it carries out the next request to a path, and then answers nothing until this object is destroyed.
/// The fixture's own frames would wait for that answer, so use the ones here meanwhile.
class StalledReply {
public:
    StalledReply(GameplayTest& game, std::string path) : _game(game), _path(std::move(path)) {
        _game.gateway->Rewrite(_path, [arrived = _arrived, released = _release.get_future().share()](std::string body) {
            *arrived = true;
            released.wait();
            return body;
        });
    }
    ~StalledReply() {
        _release.set_value();
        _game.gateway->Rewrite(_path, nullptr);
    }

    void Frames(int count) {
        for (int frame = 0; frame < count; ++frame) {
            _game.clock.Advance(std::chrono::milliseconds(20));
            _game.world.Frame(0.02);
        }
    }
    /// Runs frames, in which no time passes, until the gateway has the request.
    void WaitForRequest() {
        WaitUntil("there is a request for " + _path, [this] { return _arrived->load(); });
    }
    /// The same until a condition holds.
    template <std::predicate F> void WaitUntil(const std::string& what, F condition) {
        using namespace std::chrono;
        for (const auto end = steady_clock::now() + 20s; !condition(); std::this_thread::sleep_for(1ms)) {
            ASSERT_LT(steady_clock::now(), end) << "Waited in vain until " << what;
            _game.world.Frame(0);
        }
    }
    void Tap(vec2 pixel) {
        for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            Input::Get().Report({0, phase, pixel});
            Frames(1);
        }
    }
    void GoBack() {
        Input::Get().Report(Key::Escape);
        Frames(20);
    }

private:
    GameplayTest& _game;
    const std::string _path;
    const std::shared_ptr<std::atomic<bool>> _arrived = std::make_shared<std::atomic<bool>>(false);
    std::promise<void> _release;
};

} // namespace Korvane::Client
