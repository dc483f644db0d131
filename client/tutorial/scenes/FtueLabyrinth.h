#pragma once
#include "client/main/scene/MainScene.h"

namespace Korvane::Client {

/// The map's sea without its islands or the main screen. The tutorial puts an island there with `LoadIsland`.
class FtueLabyrinth : public MainScene {
public:
    using MainScene::Initialize;
    Routine Initialize(std::shared_ptr<MainSceneContext> context) override;
    void Terminate() override {}
    BOOST_DESCRIBE_CLASS(FtueLabyrinth, (MainScene), (), (), ())

private:
    void Created() override { GetMainSceneListItemPoolInitializer().Initialize(); }
    void Destroyed() override { GetMainSceneListItemPoolInitializer().Terminate(); }
};

} // namespace Korvane::Client
