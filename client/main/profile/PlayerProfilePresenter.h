/*
 * Declares a header component with an explicit start and stop. Construct supplies the services,
 * Initialize attaches to their changes and Terminate detaches again. The callbacks capture the
 * component itself, so the subscriptions must not outlive it.
 */
#pragma once
#include "client/foundation/messages/TemporaryListeners.h"
#include "client/services/resources/IResourceFacade.h"
#include "engine/ui/controls/Slider.h"

namespace Korvane::Client {
using namespace Engine;
class CharacterAvatarIconLoader;
class IPlayerProfileService;
class TeamService;

/// The player's header: the first hero of the team, name, level and experience. It keeps them current.
class PlayerProfilePresenter : public Component {
public:
    void Construct(IPlayerProfileService& profile, const TeamService& teams, const CharacterAvatarIconLoader& avatars,
                   ISignalBusAdapter& signalBus);
    void Initialize();
    void Terminate();
    BOOST_DESCRIBE_CLASS(PlayerProfilePresenter, (Component), (), (),
                         (_avatarImage, _nameText, _levelText, _xpText, _xpBar))

private:
    // Covers a component that is destroyed before its owner has called Terminate.
    void Destroyed() override { Terminate(); }
    void UpdateProfile();
    void UpdateAvatar();
    Routine LoadAvatar(std::string assetId);

    // The services are borrowed and must outlive the component.
    IPlayerProfileService* _playerProfileService = nullptr;
    const TeamService* _teamService = nullptr;
    const CharacterAvatarIconLoader* _characterIconLoader = nullptr;
    ISignalBusAdapter* _signalBus = nullptr;

    Ref<Image> _avatarImage;
    Ref<Label> _nameText, _levelText, _xpText; // the last is optional
    Ref<Slider> _xpBar;
    Subscription _profileChanged, _teamChanged;
    // Optional because the listener can be built only in Initialize, once the signal bus is known;
    // Terminate resets it.
    std::optional<TemporarySignalListener<PlayerResourceChangedSignal>> _balanceChanged;
    // The icon load started last; UpdateAvatar stops it before choosing again.
    RoutineHandle _avatarLoading;
};

} // namespace Korvane::Client
