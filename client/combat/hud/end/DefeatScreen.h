#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
class FtueService;
class IAdsAdapter;

struct DefeatReason {
    std::string Cause;  // what felled the team, if it is known
    std::string Advice; // empty: that of the template
};

struct DefeatScreenState : UiState {
    IAdsAdapter* AdsAdapter = nullptr; // null where there are no ads
    Client::FtueService* FtueService = nullptr;
    DefeatReason Reason;
};

/// Its button works after two seconds and the survey, if there is one. The template says what the button does.
class DefeatScreen : public UiBaseOf<DefeatScreenState> {
public:
    BOOST_DESCRIBE_CLASS(DefeatScreen, (UiBaseOf<DefeatScreenState>), (), (),
                         (_continueButton, _continueText, _cause, _advice))

private:
    void InitializeInternal() override;
    Routine EnableContinueButton();
    Task<> ShowSurvey();

    Ref<Button> _continueButton;
    Ref<SceneObject> _continueText;
    Ref<Label> _cause, _advice;
};

} // namespace Korvane::Client
