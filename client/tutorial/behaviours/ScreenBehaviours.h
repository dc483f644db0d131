#pragma once
#include "client/tutorial/FtueBehaviour.h"

/// Tutorial behaviours that open and close the screen `UiType`.
namespace Korvane::Client {
class IUiService;

/// Advances when the screen has been shown. One that is open already is only activated.
class FtueShowUiScreenBehaviour : public FtueAsyncBehaviourBase {
public:
    explicit FtueShowUiScreenBehaviour(IUiService& uiService)
        : FtueAsyncBehaviourBase({FtueStepBehaviourType::ShowUiScreen}), _uiService(uiService) {}

private:
    Task<> ExecuteAsync() override;

    IUiService& _uiService;
};

/// Also advances if the screen is not open.
class FtueCloseUiScreenBehaviour : public FtueBehaviourBase {
public:
    explicit FtueCloseUiScreenBehaviour(IUiService& uiService)
        : FtueBehaviourBase({FtueStepBehaviourType::CloseUiScreen}), _uiService(uiService) {}

private:
    void OnExecute() override;

    IUiService& _uiService;
};

/// Deactivates the screen, which stays on the stack.
class FtueHideUiScreenBehaviour : public FtueBehaviourBase {
public:
    explicit FtueHideUiScreenBehaviour(IUiService& uiService)
        : FtueBehaviourBase({FtueStepBehaviourType::HideUiScreen}), _uiService(uiService) {}

private:
    void OnExecute() override;

    IUiService& _uiService;
};

} // namespace Korvane::Client
