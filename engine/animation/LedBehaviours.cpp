#include "engine/animation/LedBehaviours.h"

namespace Engine {

std::unique_ptr<ClipBehaviour> Lead(TimelinePlayer& player) {
    struct Leads : ClipBehaviour {
        Ref<TimelinePlayer> player;
        double shown = -1;
        void Started() override {
            if (player) player->PlayLed();
        }
        void Updated(double time, double) override {
            if (player && shown < 0) player->Advance(shown = 0); // its first picture
            if (player) player->Advance(time - std::exchange(shown, time));
        }
        void Left() override {
            if (player) player->Stop();
        }
    };
    auto leads = std::make_unique<Leads>();
    leads->player = player;
    return leads;
}

std::unique_ptr<ClipBehaviour> Lead(ParticleSystem& particles, unsigned seed) {
    struct Leads : ClipBehaviour {
        Ref<ParticleSystem> particles;
        unsigned seed = 0;
        void Updated(double time, double) override {
            if (particles) particles->RunTo(time, seed);
        }
        void Left() override {
            if (particles) particles->Stop();
        }
    };
    auto leads = std::make_unique<Leads>();
    leads->particles = particles;
    leads->seed = seed;
    return leads;
}

std::unique_ptr<ClipBehaviour> Together(std::vector<std::unique_ptr<ClipBehaviour>> behaviours) {
    struct All : ClipBehaviour {
        std::vector<std::unique_ptr<ClipBehaviour>> each;
        void Started() override {
            for (auto& it : each) it->Started();
        }
        void Updated(double time, double duration) override {
            for (auto& it : each) it->Updated(time, duration);
        }
        void Left() override {
            for (auto& it : each) it->Left();
        }
        void Ended() override {
            for (auto& it : each) it->Ended();
        }
    };
    auto all = std::make_unique<All>();
    all->each = std::move(behaviours);
    return all;
}

} // namespace Engine
