#pragma once
#include "client/foundation/screens/UiBase.h"

namespace Korvane::Client {
class FtueService;
class IAdsAdapter;

struct DefeatScreenState : UiState {
    IAdsAdapter* AdsAdapter = nullptr; // null where there are no ads
    Client::FtueService* FtueService = nullptr;
};

/// Its button works after two seconds and the survey, if there is one. The template says what the button does.
class DefeatScreen : public UiBaseOf<DefeatScreenState> {
public:
    BOOST_DESCRIBE_CLASS(DefeatScreen, (UiBaseOf<DefeatScreenState>), (), (), (_continueButton, _continueText))

private:
    void InitializeInternal() override;
    Routine EnableContinueButton();
    Task<> ShowSurvey();

    Ref<Button> _continueButton;
    Ref<SceneObject> _continueText;
};

} // namespace Korvane::Client
