#pragma once
#include "client/map/labyrinth/items/LabyrinthFigureViewBase.h"
#include "model/resources/Resource.h"

namespace Engine {
class Renderer;
}

/// The prizes that float over nodes.
namespace Korvane::Client {
struct GradientMapSelectorData;
class ICharacterIconLoader;
class ICharacterService;
class IResourceFacade;
class LabyrinthService;

struct LabyrinthResourceContext {
    std::string IslandId;
    Model::ResourceRarity Type{};
    std::string ResourceId;
};

/// Is active while its island is the current one. It jumps whenever it appears, then idles.
class LabyrinthItemOverNodeViewBase : public LabyrinthFigureViewBase {
public:
    void Construct(LabyrinthService& labyrinthService, const LabyrinthResourceContext& context) {
        _labyrinthService = &labyrinthService, _context = context;
    }
    BOOST_DESCRIBE_CLASS(LabyrinthItemOverNodeViewBase, (LabyrinthFigureViewBase), (), (), ())

protected:
    void Created() override;
    void Enabled() override { PlayJumpAnimation(); }
    LabyrinthResourceContext _context;

private:
    void OnIslandIdChange(const std::string& current) { object().SetActive(current == _context.IslandId); }
    LabyrinthService* _labyrinthService = nullptr;
};

class LabyrinthGemView : public LabyrinthItemOverNodeViewBase {
    BOOST_DESCRIBE_CLASS(LabyrinthGemView, (LabyrinthItemOverNodeViewBase), (), (), ())
};

/// Shows a resource's icon.
class LabyrinthResourceView : public LabyrinthItemOverNodeViewBase {
public:
    void Construct(IResourceFacade& resources) { _resources = &resources; }
    BOOST_DESCRIBE_CLASS(LabyrinthResourceView, (LabyrinthItemOverNodeViewBase), (), (), (_tokenGameObject))

private:
    void Created() override;

    IResourceFacade* _resources = nullptr;
    Ref<Renderer> _tokenGameObject;
};

/// Shows the hero of a token on the hero's colour, in the frame of the token's rarity.
class LabyrinthHeroTokenView : public LabyrinthItemOverNodeViewBase {
public:
    void Construct(ICharacterService& characterService, ICharacterIconLoader& characterIconLoader) {
        _characterService = &characterService, _characterIconLoader = &characterIconLoader;
    }
    BOOST_DESCRIBE_CLASS(LabyrinthHeroTokenView, (LabyrinthItemOverNodeViewBase), (), (),
                         (_heroTokenRenderer, _frameRenderer, _backgrounds, _rarityRects))

private:
    void Created() override;
    void SetIcon();
    Task<> SetCharacterImage(std::string assetId);

    ICharacterService* _characterService = nullptr;
    ICharacterIconLoader* _characterIconLoader = nullptr;
    Ref<Renderer> _heroTokenRenderer, _frameRenderer;
    std::shared_ptr<const GradientMapSelectorData> _backgrounds;
    std::vector<vec4> _rarityRects; // for each rarity, its part of the frame's texture: width, height, left, bottom
};

} // namespace Korvane::Client
