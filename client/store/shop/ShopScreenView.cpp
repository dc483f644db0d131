/*
 * Shows the shop's categories in a scrolling row, fills them with product tiles and keeps the
 * navigation bar in step with the scroll position. Once started, the view hands itself to the
 * presenter, which calls back to add tiles while the categories initialize. Only then does it lay
 * everything out and scroll to the first target, since positions need a finished layout. Tiles are
 * tracked in `_productViews`, where updates and removals look them up.
 */
#include "client/store/shop/ShopScreenView.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "common/events/SignalBus.h"
#include "common/lists/Lists.h"
#include "common/tasks/Waits.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/Layout.h"
#include <algorithm>
#include <ranges>

namespace Korvane::Client {

static constexpr double ShopScrollDuration = 0.2;

// `IsActive` is set even without a `View`, so a category that is only a button still counts in
// `HasCategoryActive`.
void ShopCategory::Show(bool value) {
    IsActive = value;
    if (View) View->Show(value);
    Button->Show(value);
}

void ShopScreenView::Construct(std::shared_ptr<ShopScreenPresenter> presenter,
                               std::vector<std::shared_ptr<ShopProductViewFactory>> shopProductViewFactories,
                               ISignalBusAdapter& signalBusAdapter) {
    _presenter = std::move(presenter);
    _signalBusAdapter = &signalBusAdapter;
    // A category without a matching factory gets none, so it must not be given products.
    for (auto& category : _categories)
        category.ProductViewFactory =
            FindOrNull(shopProductViewFactories, category.Id, [](const auto& factory) { return factory->CategoryId; });
}

void ShopScreenView::InitializeInternal() {
    RegisterCloseButton(*_backButton);
    RegisterHomeButton(*_homeButton);
    for (auto& category : _categories) {
        // The handler keeps a reference and `_selectedCategory` a pointer into `_categories`, so
        // that vector must not change its size from here on.
        Listen(category.Button->Clicked(), [this, &category] { Select(category); });
        category.Show(category.StartsEnabled);
    }
    PostFullscreenPopupAudioEvent("Shop");
}

/// Runs once the screen is on the stack, so that the spinner lies above it.
Task<> ShopScreenView::Load() {
    if (!_state) co_return; // a preview
    std::vector<IProduct> additionalProducts;
    for (const auto& product : State().AdditionalProducts) additionalProducts.push_back(*product);
    const auto products = _presenter->InitializeAsync({*this, *this}, std::move(additionalProducts));
    co_await InitializeCategories();
    if (!co_await products) co_return;
    RebuildLayout();

    Listen(_scrollRect->Moved, [this](vec2) { UpdateNavigationBar(); });
    // A category tapped during loading is selected again, because tiles that came since may have
    // moved the positions.
    if (_selectedCategory)
        Select(*_selectedCategory);
    else if (State().InitialProduct)
        ScrollToProduct(*State().InitialProduct);
    else
        Select(GetCategory(State().InitialCategory));
}

/// One in each frame, for the first tiles of a kind load their templates and icons.
Task<> ShopScreenView::InitializeCategories() {
    for (const auto& category : _categories) {
        if (!category.View || !category.StartsEnabled) continue;
        co_await NextFrame();
        category.View->Initialize();
    }
}

void ShopScreenView::Terminate() {
    if (object().destroyed()) return;
    PostFullscreenPopupAudioEvent("");
    // A listener that throws must not keep the screen from terminating.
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
    _productViews.emplace_back(
        category.ProductViewFactory->Create(*category.View->ContentRoot, product, std::move(clickHandle)));
}

void ShopScreenView::UpdateProduct(const IProduct& product) {
    if (const auto tile = FindProductView(product.Id)) tile->Presenter().UpdateProduct(product);
}

void ShopScreenView::DestroyProductsInCategory(ProductCategory productCategory, ShopCategoryId shopCategoryId) {
    for (const auto& tile : _productViews)
        if (tile->Presenter().Product().Category == productCategory) tile->object().Destroy();
    // Erased in a second pass, since erasing inside the loop would invalidate its iterators.
    std::erase_if(_productViews, [](const auto& tile) { return tile->object().destroyed(); });
    GetCategory(shopCategoryId).Show(false);
}

// ---- layout and navigation

void ShopScreenView::RebuildLayout() {
    // The first pass gives the sizes that `FitCategories` measures, the second applies what it
    // changed, and the bar then reads the final positions.
    UpdateLayout(object());
    FitCategories();
    UpdateLayout(object());
    UpdateNavigationBar();
}

void ShopScreenView::LateUpdated() {
    // Hidden objects are not laid out, so all their texts would be measured in the one frame that shows them.
    if (!_root->active()) UpdateLayout(*_shopContentRoot);
    FitCategories(); // tiles may arrive, and the window may be resized, at any time
}

void ShopScreenView::FitCategories() {
    for (const auto& category : _categories)
        if (category.View) category.View->FitToContent();

    const auto reversed = std::views::reverse(_categories);
    const auto last = std::ranges::find_if(reversed, &ShopCategory::HasActiveView);
    if (last == reversed.end()) return;
    // In a viewport of 1000, a last category of 300 gets 700 of padding, one of 1200 gets none.
    _padding->size.x = std::max(0.f, _scrollRect->object().rect().size.x - last->View->object().size.x);
}

void ShopScreenView::ShowNavigationButtonBar() {
    // Starts one bar height below its place, so the bar must have been laid out before.
    _navigationButtonBar->position.y = -_navigationButtonBar->rect().size.y;
    Tween::To(*_navigationButtonBar, SubField{&Transform::position, &vec3::y}, 0.f, ShopScrollDuration,
              {.ease = Ease::InCubic});
}

void ShopScreenView::UpdateNavigationBar() {
    // The content moves left as the shop scrolls, hence the sign. At x = -450, categories at 0,
    // 400 and 900 are 450, 50 and 450 away, so the second lights up. Hidden ones are infinitely
    // far, as their position of 0 would win at the start; if all are hidden, the first is taken.
    const auto distance = [offset = -_shopContentRoot->position.x](const ShopCategory& category) {
        return category.HasActiveView() ? std::abs(category.Position() - offset)
                                        : std::numeric_limits<float>::infinity();
    };
    const auto nearest = std::ranges::min_element(_categories, {}, distance);
    for (const auto& category : _categories) category.Button->SetActive(&category == &*nearest);
}

void ShopScreenView::Select(const ShopCategory& category) {
    _selectedCategory = &category;
    ScrollTo(category.Position());
}

// Needs the product's tile, so it runs after loading. Throws for a battle pass, for a kind without
// a category and for a product that got no tile.
void ShopScreenView::ScrollToProduct(const IProduct& product) {
    const auto categoryId = ToShopCategory(product.Category);
    if (!categoryId || categoryId == ShopCategoryId::BattlePass) throw ArgumentNullException("categoryId");
    const auto& category = GetCategory(*categoryId);
    const auto tile = FindProductView(product.Id);
    if (!tile) throw ArgumentNullException("productView");
    ScrollTo(category.Position() - (category.View->ContentRoot->rect().size.x - tile->object().rect().size.x) / 2);
}

void ShopScreenView::ScrollTo(float position) {
    // Not below 0, as `std::clamp` needs an ordered range. With content of 2400 in a viewport of
    // 1000 it is 1400, so a category at 1800 stops with the content at x = -1400.
    const float end = std::max(0.f, _shopContentRoot->rect().size.x - _scrollRect->object().rect().size.x);
    KillTweens(*_shopContentRoot);
    _scrollRect->SetPosition(_scrollRect->position()); // ends a fling
    Tween::To(*_shopContentRoot, SubField{&Transform::position, &vec3::x}, -std::clamp(position, 0.f, end),
              ShopScrollDuration);
}

} // namespace Korvane::Client
