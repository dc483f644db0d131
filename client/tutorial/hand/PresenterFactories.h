#pragma once
#include <memory>

namespace Engine {
class IDiContainerAdapter;
}

/// They choose between a presenter of the Hybrid screen and its tutorial variant.
namespace Korvane::Client {
class FtueService;
class IDeckPresenter;
class IMovesCounterPresenter;

struct DeckPresenterFactory {
    const Engine::IDiContainerAdapter& DiContainer;
    const Client::FtueService& FtueService;

    /// The tutorial's in the tutorial's battles.
    std::shared_ptr<IDeckPresenter> Create() const;
};

struct MovesCounterPresenterFactory {
    const Engine::IDiContainerAdapter& DiContainer;
    const Client::FtueService& FtueService;

    /// The tutorial's in every battle until the tutorial is done.
    std::shared_ptr<IMovesCounterPresenter> Create() const;
};

} // namespace Korvane::Client
