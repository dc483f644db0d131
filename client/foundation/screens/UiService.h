/*
 * Answers requests about the open UI elements by passing them to a UiStack, and hands out the
 * camera, canvas and container of the same template. The stack is built in Created from the
 * background and the input blocker, so those references have to be set by then, and no call that
 * reaches the stack may come earlier.
 */
#pragma once
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiStack.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {
class UiFactory;

/// The component of the template "UI/UIService", which persists across scenes.
class UiService : public Component, public IUiService {
public:
    void Construct(const UiFactory& factory) { _factory = &factory; }

    using IUiService::Create;
    UiBase& Create(UiId id, const AnyUiState& state, const Ref<UiBase>& parent) override;
    Ref<UiBase> GetById(UiId id) const override { return _uiStack->Get(id); }
    Ref<UiBase> Current() const override { return _uiStack->Current(); }
    Ref<UiBase> CurrentScreen() const override;
    bool ShouldBlockInputHandler() const override;
    bool Close(const Ref<UiBase>& ui) override { return _uiStack->Remove(ui); }
    // With nothing open, Current is null and Remove returns false. Remove also refuses when a
    // single element is left.
    bool CloseCurrent() override { return _uiStack->Remove(_uiStack->Current()); }
    // Refuses by the blueprint's IsRoot, not by the number of open elements as Close does.
    bool Pop() override { return _uiStack->RemoveLast(); }
    void CloseUntilRoot() override { _uiStack->CloseUntilRoot(); }
    void CloseAllExceptCurrent() override { _uiStack->CloseAllExceptCurrent(); }
    void SetCameraRenderType(Camera::RenderType renderType) override { _uiCamera->renderType = renderType; }
    Camera& UiCamera() const override { return *_uiCamera; }
    SceneObject& UiContainer() const override { return *_container; }
    Canvas& UiCanvas() const override { return *_uiCanvas; }

    BOOST_DESCRIBE_CLASS(UiService, (Component), (), (), (_uiCanvas, _uiCamera, _container, _background, _inputBlocker))

private:
    void Created() override { _uiStack.emplace(*_background, *_inputBlocker); }

    const UiFactory* _factory = nullptr;
    Ref<Canvas> _uiCanvas;
    Ref<Camera> _uiCamera;
    Ref<SceneObject> _container, _background, _inputBlocker;
    // Optional because the stack needs its two scene objects at construction; dereferencing it
    // before Created is undefined.
    std::optional<UiStack> _uiStack;
};

} // namespace Korvane::Client
