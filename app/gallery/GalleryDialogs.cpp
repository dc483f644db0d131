#include "app/gallery/GalleryDialogs.h"

namespace Korvane {

void GalleryDialogs::Created() {
    Listen(_pause->Clicked, [this] { _pauseDialog->Show(); });
    _pauseDialog->OnConfirmCallback = {*this, [this] { _pauseDialog->object().SetActive(false); }};
    Listen(_disconnect->Clicked, [this] { _connectionLostDialog->Show({}); });
    Listen(_connectionLostDialog->object().GetInChildren<Button>(true)->Clicked,
           [this] { _connectionLostDialog->Hide(); });
}

} // namespace Korvane
