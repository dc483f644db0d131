#include "client/services/time/ITimekeeperAdapter.h"
#include "engine/math/ColorSpaces.h"
#include "engine/render/Screen.h"
#include "tests/client/combat/BattlefieldTest.h"
#include <array>
#include <deque>

namespace Korvane::Client {

/// Counts how often the parts of the screen become lighter and darker again.
class FlashMeter {
public:
    void Add(const Texture& picture, double time) {
        for (int i = 0; i < std::ssize(_parts); ++i) {
            _parts[i].Add(LightOf(picture, i % Columns, i / Columns), time);
            _most = std::max(_most, int(_parts[i].changes.size()) / 2);
        }
    }
    /// The most flashes of any part within a second.
    int Most() const { return _most; }

private:
    static constexpr int Columns = 8, Rows = 6; // what is smaller may flash more often

    struct Part {
        bool rises = true;
        std::optional<float> extreme; // since the last change of direction
        std::deque<double> changes;   // of direction, in the last second

        void Add(float light, double time) {
            constexpr float Visible = 0.13f; // of white; what moves causes smaller changes
            if (!extreme || (rises ? light > extreme : light < extreme)) extreme = light;
            if (std::abs(light - *extreme) >= Visible) {
                rises = !rises;
                extreme = light;
                changes.push_back(time);
            }
            while (!changes.empty() && changes.front() < time - 1) changes.pop_front();
        }
    };

    static float LightOf(const Texture& picture, int column, int row) {
        constexpr int Step = 4;
        const int width = picture.width() / Columns, height = picture.height() / Rows;
        float sum = 0;
        for (int y = 0; y < height; y += Step)
            for (int x = 0; x < width; x += Step) {
                const Color color = picture.Pixel(column * width + x, row * height + y);
                sum += 0.21f * GammaToLinear(color.r) + 0.72f * GammaToLinear(color.g) + 0.07f * GammaToLinear(color.b);
            }
        return sum * Step * Step / float(width * height);
    }

    std::array<Part, Columns * Rows> _parts;
    int _most = 0;
};

struct FlashesTest : BattlefieldTest {};

/// More than that can cause seizures.
TEST_F(FlashesTest, UltimatesFlashAtMostThreeTimesASecondAtTheHighestSpeed) {
    const GameDataScope gameData;
    BeginIn({{"Kttt"}});
    SetScreenSize({256, 144});
    for (int first = 0; first < int(std::size(Heroes)); first += 4) {
        Enter("arena0", {Heroes + first, Heroes + first + 4});
        WaitForTurn();
        GetService<ITimekeeperAdapter>().SetCombatTimeScale(1.8f);
        for (auto& hero : State().Players.Combatants) {
            for (auto* combatant : CombatantsOnField(State())) SetStat(*combatant, Stat::Health, 10000);
            FlashMeter meter;
            runFrame = [&](double seconds) {
                world.Frame(seconds);
                meter.Add(Screen::Get().Capture(), world.realTime);
            };
            Play(hero, hero.ActiveAbilities.back().Ability->Name);
            WaitForTurn();
            runFrame = {};
            EXPECT_LE(meter.Most(), 3) << hero.ActiveAbilities.back().Ability->Name;
        }
        Leave();
    }
}

} // namespace Korvane::Client
