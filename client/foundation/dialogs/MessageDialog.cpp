#include "client/foundation/dialogs/MessageDialog.h"
#include "client/foundation/audio/IAudioWrapper.h"

namespace Korvane::Client {

void MessageDialog::InitializeInternal() {
    AudioWrapper::Instance().PostEvent("UI_Whoosh");
    RegisterCloseButton(*_okButton);
    _message->text = State().Message;
}

} // namespace Korvane::Client
