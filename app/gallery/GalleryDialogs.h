#pragma once
#include "client/foundation/dialogs/PauseDialog.h"
#include "client/foundation/dialogs/connection/ConnectionLostDialog.h"

namespace Korvane {
using namespace Engine;

/// Opens and closes the dialogs of "gallery/Controls".
class GalleryDialogs : public Component {
    void Created() override;

    Ref<Button> _pause, _disconnect;
    Ref<Client::PauseDialog> _pauseDialog;
    Ref<Client::ConnectionLostDialog> _connectionLostDialog;
    BOOST_DESCRIBE_CLASS(GalleryDialogs, (Component), (), (),
                         (_pause, _pauseDialog, _disconnect, _connectionLostDialog))
};

} // namespace Korvane
