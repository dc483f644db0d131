/*
 * Declares the component that replaces scenes and loads additional ones. Construct must run before
 * the loading methods, as it sets the pointers they use.
 */
#pragma once
#include "client/foundation/scenes/ISceneService.h"

namespace Korvane::Client {
class IAssetBundleService;
class IInputHandler;

class SceneService : public Component, public ISceneService {
public:
    void Construct(IAssetBundleService& assetBundles, IInputHandler& inputHandler) {
        _assetBundles = &assetBundles, _inputHandler = &inputHandler;
    }

    void LoadScene(const std::string& scene, std::shared_ptr<SceneContext> context) override;
    void LoadSceneAsync(const std::string& scene, std::shared_ptr<SceneContext> context) override;
    Task<Ref<SceneObject>> LoadSceneAdditiveAsync(std::string scene) override;
    Task<Ref<SceneObject>> LoadSceneFromBundleAsync(std::string sceneName, std::string assetBundleName,
                                                    LoadSceneMode loadSceneMode, bool setAsActive) override;
    Task<> UnloadSceneAsync(Ref<SceneObject> scene) override;
    std::vector<Ref<SceneObject>> GetAllLoadedScenes() const override;
    bool IsSceneLoaded(const std::string& sceneName) const override;
    BOOST_DESCRIBE_CLASS(SceneService, (Component), (), (), ())

private:
    Routine ReplaceScene(std::string scene, std::shared_ptr<SceneContext> context);

    IAssetBundleService* _assetBundles = nullptr;
    IInputHandler* _inputHandler = nullptr;
    // The controller found by the last ReplaceScene. Null while a replacement is loading, after a
    // failed load and for a scene without a SceneBase.
    Ref<SceneBase> _currentScene;
    // Goes up with each replacement, whether by ReplaceScene or by a bundle load in Single mode.
    // Only a difference across a wait matters, not the value.
    int _sceneChanges = 0;
};

} // namespace Korvane::Client
