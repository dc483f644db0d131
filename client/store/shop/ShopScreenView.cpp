#include "client/store/shop/ShopScreenView.h"
#include "client/store/shop/ShopFeedback.h"
#include "common/events/SignalBus.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/Layout.h"
#include <algorithm>
#include <ranges>

namespace Korvane::Client {

static constexpr double ShopScrollDuration = 0.2;

static std::string GetTileTemplatePath(ShopCategoryId categoryId) {
    static constexpr const char* InCategoryOrder[] = {"Shop/ShopProductBattlePass", "Shop/ShopProductOffer",
                                                      "Shop/ShopProductMerchant",   "Shop/ShopProductChest",
                                                      "Shop/ShopProductResource",   "Shop/ShopProductDailyGift"};
    return InCategoryOrder[std::to_underlying(categoryId)];
}

void ShopCategory::Show(bool value) {
    IsActive = value;
    View->Show(value);
    Button->Show(value);
}

void ShopScreenView::Construct(std::shared_ptr<ShopScreenPresenter> presenter,
                               const IDiContainerAdapter& diContainerAdapter, ISignalBusAdapter& signalBusAdapter) {
    _presenter = std::move(presenter);
    _diContainerAdapter = &diContainerAdapter;
    _signalBusAdapter = &signalBusAdapter;
}

void ShopScreenView::InitializeInternal() {
    RegisterCloseButton(*_backButton);
    RegisterHomeButton(*_homeButton);
    for (auto& category : _categories) {
        Listen(category.Button->Clicked(), [this, &category] { ScrollTo(category.Position()); });
        category.Show(category.StartsEnabled);
        category.View->Initialize();
    }
    SetFullscreenPopupAudio("Shop");
}

/// Runs once the screen is on the stack, so that the spinner lies above it.
Task<> ShopScreenView::Load() {
    if (!_state) co_return; // a preview
    std::vector<IProduct> additionalProducts;
    for (const auto& product : State().AdditionalProducts) additionalProducts.push_back(*product);
    if (!co_await _presenter->InitializeAsync({*this, *this}, std::move(additionalProducts))) co_return;

    Listen(_scrollRect->Moved, [this](vec2) { UpdateNavigationBar(); });
    if (State().InitialProduct)
        ScrollToProduct(*State().InitialProduct);
    else
        ScrollToCategory(State().InitialCategory);
}

void ShopScreenView::Terminate() {
    if (object().destroyed()) return;
    SetFullscreenPopupAudio("");
    CatchAndLog("closing the shop", [this] { _signalBusAdapter->Fire(ShopClosedSignal()); });
    UiBase::Terminate();
}

// ---- products

ShopCategory& ShopScreenView::GetCategory(ShopCategoryId categoryId) {
    const auto found = std::ranges::find(_categories, categoryId, &ShopCategory::Id);
    if (found == _categories.end()) throw ArgumentNullException("category");
    return *found;
}

Ref<ShopProductView> ShopScreenView::FindProductView(const Guid& productId) const {
    const auto found = std::ranges::find(_productViews, productId, [](const auto& tile) { return tile->ProductId(); });
    return found == _productViews.end() ? Ref<ShopProductView>() : *found;
}

void ShopScreenView::AddProductToCategory(ShopCategoryId categoryId, const IProduct& product,
                                          ProductClickHandle clickHandle) {
    auto& category = GetCategory(categoryId);
    category.Show(true);
    const ShopProductViewFactory factory(*_diContainerAdapter, GetTileTemplatePath(categoryId));
    _productViews.emplace_back(factory.Create(*category.View->ContentRoot, product, std::move(clickHandle)));
}

void ShopScreenView::UpdateProduct(const IProduct& product) {
    if (const auto tile = FindProductView(product.Id)) tile->Presenter().UpdateProduct(product);
}

void ShopScreenView::DestroyProductsInCategory(ProductCategory productCategory, ShopCategoryId shopCategoryId) {
    for (const auto& tile : _productViews)
        if (tile->Presenter().Product().Category == productCategory) tile->object().Destroy();
    std::erase_if(_productViews, [](const auto& tile) { return tile->object().destroyed(); });
    GetCategory(shopCategoryId).Show(false);
}

// ---- layout and navigation

void ShopScreenView::RebuildLayout() {
    UpdateLayout(object());
    for (const auto& category : _categories) category.View->FitToContent();
    UpdatePadding();
    UpdateLayout(object());
    UpdateNavigationBar();
}

/// The window may be resized at any time.
void ShopScreenView::LateUpdated() { UpdatePadding(); }

void ShopScreenView::UpdatePadding() {
    const auto reversed = std::views::reverse(_categories);
    const auto last = std::ranges::find_if(reversed, &ShopCategory::IsActive);
    if (last == reversed.end()) return;
    _padding->size.x = std::max(0.f, _scrollRect->object().rect().size.x - last->View->object().size.x);
}

void ShopScreenView::ShowNavigationButtonBar() {
    _navigationButtonBar->position.y = -_navigationButtonBar->rect().size.y;
    Tween::To(*_navigationButtonBar, SubField{&Transform::position, &vec3::y}, 0.f, ShopScrollDuration,
              {.ease = Ease::InCubic});
}

void ShopScreenView::UpdateNavigationBar() {
    const auto distance = [offset = -_shopContentRoot->position.x](const ShopCategory& category) {
        return category.IsActive ? std::abs(category.Position() - offset) : std::numeric_limits<float>::infinity();
    };
    const auto nearest = std::ranges::min_element(_categories, {}, distance);
    for (const auto& category : _categories) category.Button->SetActive(&category == &*nearest);
}

void ShopScreenView::ScrollToCategory(ShopCategoryId categoryId) {
    const auto& category = GetCategory(categoryId);
    ScrollTo(category.IsActive ? category.Position() : 0);
}

void ShopScreenView::ScrollToProduct(const IProduct& product) {
    const auto categoryId = ToShopCategory(product.Category);
    if (!categoryId || categoryId == ShopCategoryId::BattlePass) throw ArgumentNullException("categoryId");
    const auto& category = GetCategory(*categoryId);
    const auto tile = FindProductView(product.Id);
    if (!tile) throw ArgumentNullException("productView");
    ScrollTo(category.Position() - (category.View->ContentRoot->rect().size.x - tile->object().rect().size.x) / 2);
}

void ShopScreenView::ScrollTo(float position) {
    const float end = std::max(0.f, _shopContentRoot->rect().size.x - _scrollRect->object().rect().size.x);
    KillTweens(*_shopContentRoot);
    _scrollRect->SetPosition(_scrollRect->position()); // ends a fling
    Tween::To(*_shopContentRoot, SubField{&Transform::position, &vec3::x}, -std::clamp(position, 0.f, end),
              ShopScrollDuration);
}

} // namespace Korvane::Client
