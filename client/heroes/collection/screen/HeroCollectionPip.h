/*
 * Splits the heroes pip into a presenter, which holds the rule and the signal subscriptions, and a
 * view, which ties the presenter to a scene object's life. The view hands itself over in `Started`
 * and calls `Dispose` when it is destroyed. In between, signals make the presenter update the pip.
 */
#pragma once
#include "client/foundation/messages/SignalSubscriptions.h"
#include "client/widgets/indicators/PipPresenterBase.h"
#include <optional>

namespace Korvane::Client {
class ICharacterService;
class IResourceFacade;

class IHeroCollectionPipPresenter {
public:
    virtual ~IHeroCollectionPipPresenter() = default;
    virtual void Initialize(Ref<IPipView> view) = 0;
    virtual void Dispose() = 0;
};

/// Shows the pip while the player has the tokens for a locked hero.
class HeroCollectionPipPresenter : public PipPresenterBase, public IHeroCollectionPipPresenter {
public:
    HeroCollectionPipPresenter(ICharacterService& characterService, IResourceFacade& resourceFacade,
                               ISignalBusAdapter& signalBusAdapter, const FtueService& ftueService)
        : PipPresenterBase(ftueService), _characterService(characterService), _resourceFacade(resourceFacade),
          _signalBusAdapter(signalBusAdapter) {}
    void Initialize(Ref<IPipView> view) override;
    // The handlers capture `this` and update the view, so the subscriptions have to end before
    // either is gone.
    void Dispose() override { _signals.reset(); }

private:
    bool ShouldEnablePip() override;

    ICharacterService& _characterService;
    IResourceFacade& _resourceFacade;
    ISignalBusAdapter& _signalBusAdapter;
    // Empty before `Initialize` and after `Dispose`. Disposing twice does no harm.
    std::optional<SignalSubscriptions> _signals;
};

/// The pip on the main screen's heroes button.
class HeroCollectionPipView : public PipView {
public:
    // Has to run before `Started`, which uses the presenter without a check.
    void Construct(std::shared_ptr<IHeroCollectionPipPresenter> presenter) { _presenter = std::move(presenter); }
    BOOST_DESCRIBE_CLASS(HeroCollectionPipView, (PipView), (), (), ())

private:
    void Started() override { _presenter->Initialize({*this, *this}); }
    void Destroyed() override {
        // Null if the view is destroyed without having been constructed.
        if (_presenter) _presenter->Dispose();
    }

    std::shared_ptr<IHeroCollectionPipPresenter> _presenter;
};

} // namespace Korvane::Client
