#pragma once
#include "tests/app/monkey/GatewayProxy.h"
#include "tests/client/Game.h"
#include <deque>
#include <random>

namespace Korvane::Client {

/// Gives a running game random input, aimed mostly at what can be pressed, and disturbs its network.
///
/// The same generator gives the same run, except that other workers end in any frame while replies are held.
class Monkey {
public:
    Monkey(App& app, GatewayProxy& network, std::mt19937& random) : _app(app), _network(network), _random(random) {}

    /// One input and the frames until the next. Now and then the network changes before it.
    void Act();
    /// Lifts all fingers, and waits for all replies on a sound network.
    void Stop();
    /// Tries taps, drags and the back key until the hub can be used. False if it never can.
    bool FindWayToHub();
    /// The last inputs, each with the screen that got it.
    std::string RecentInputs() const;

private:
    void Tap();
    void DoubleTap();
    void TapTwoAtOnce();
    void LongPress();
    void Drag();
    void PressOrLiftSecondFinger();
    void GoBack();
    void Type();
    void Pause();
    void Resize();
    void Idle();
    void ChangeNetwork();

    void TapAt(vec2 pixel, double seconds = 0);
    void Touch(Touch::Phase phase, vec2 pixel);
    void Frame(double seconds = 1 / 30.);
    void Wait(double seconds);
    /// Usually the centre of something that can be pressed, otherwise any pixel.
    vec2 ChoosePixel();
    double Between(double from, double to) { return std::uniform_real_distribution(from, to)(_random); }
    bool Chance(double probability) { return Between(0, 1) < probability; }
    template <class T> T OneOf(std::initializer_list<T> values) { return values.begin()[_random() % values.size()]; }
    void Record(const std::string& input);

    App& _app;
    GatewayProxy& _network;
    std::mt19937& _random;
    std::optional<vec2> _secondFinger; // while it is down
    std::deque<std::string> _inputs;
};

} // namespace Korvane::Client
