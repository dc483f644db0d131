#include "engine/animation/timeline/DrivenBehaviours.h"

namespace Engine {

std::unique_ptr<ClipBehaviour> Drive(TimelinePlayer& player) {
    struct Driver : ClipBehaviour {
        Ref<TimelinePlayer> player;
        double lastTime = -1;
        void Started() override {
            lastTime = -1;
            if (player) player->PlayDriven();
        }
        void Updated(double time, double) override {
            if (player && lastTime < 0) player->Advance(lastTime = 0); // its first frame
            if (player) player->Advance(time - std::exchange(lastTime, time));
        }
        void Exited() override {
            if (player) player->Stop();
        }
    };
    auto driver = std::make_unique<Driver>();
    driver->player = player;
    return driver;
}

std::unique_ptr<ClipBehaviour> Drive(ParticleSystem& particles, unsigned seed) {
    struct Driver : ClipBehaviour {
        Ref<ParticleSystem> particles;
        unsigned seed = 0;
        void Updated(double time, double) override {
            if (particles) particles->Seek(time, seed);
        }
        void Exited() override {
            if (particles) particles->Stop();
        }
    };
    auto driver = std::make_unique<Driver>();
    driver->particles = particles;
    driver->seed = seed;
    return driver;
}

std::unique_ptr<ClipBehaviour> Combine(std::vector<std::unique_ptr<ClipBehaviour>> behaviours) {
    struct Composite : ClipBehaviour {
        std::vector<std::unique_ptr<ClipBehaviour>> behaviours;
        void Started() override {
            for (auto& it : behaviours) it->Started();
        }
        void Updated(double time, double duration) override {
            for (auto& it : behaviours) it->Updated(time, duration);
        }
        void Exited() override {
            for (auto& it : behaviours) it->Exited();
        }
        void Ended() override {
            for (auto& it : behaviours) it->Ended();
        }
    };
    auto all = std::make_unique<Composite>();
    all->behaviours = std::move(behaviours);
    return all;
}

} // namespace Engine
