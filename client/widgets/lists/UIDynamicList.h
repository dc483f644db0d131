#pragma once
#include "client/widgets/lists/DynamicListBase.h"
#include <algorithm>
#include <functional>

namespace Korvane::Client {

template <class TWidget, class TWidgetData> struct DynamicListContext {
    std::vector<TWidgetData> Data;
    Engine::Template<TWidget> Template; // replaces the list's own
    /// Whether the first comes before the second. Without it the items keep their order.
    std::function<bool(const TWidgetData&, const TWidgetData&)> SortComparer;
};

/// A scrolling list of any length that creates only the widgets that can be seen. Derive one for each kind of row:
///
///     struct RankList : UIDynamicList<RankRow, Rank> {
///         BOOST_DESCRIBE_CLASS(RankList, (DynamicListBase), (), (), ())
///     };
template <class TWidget, class TWidgetData>
    requires std::derived_from<TWidget, WidgetBaseOf<TWidgetData>>
class UIDynamicList : public DynamicListBase {
public:
    using Context = DynamicListContext<TWidget, TWidgetData>;

    /// Only the first call counts. The list's object must have its final size.
    void SetContext(Context context) {
        if (WasInitialized()) return;
        _context = std::move(context);
        Sort();
        Initialize(_context.Template ? _context.Template->object() : *_template);
    }
    /// Inserts the item in order and shows it. Does nothing before `SetContext`, or if the item is there already.
    void AddElement(TWidgetData data) {
        if (!WasInitialized() || std::ranges::find(_context.Data, data) != _context.Data.end()) return;
        InsertSorted(std::move(data));
        SyncWithData(false);
    }

    // ---- these change only the data; `SyncWithData` shows it
    /// Returns the item's index.
    int InsertSorted(TWidgetData data) {
        auto& items = _context.Data;
        const auto place =
            _context.SortComparer ? std::ranges::lower_bound(items, data, _context.SortComparer) : items.end();
        const int index = place - items.begin();
        items.insert(place, std::move(data));
        return index;
    }
    void Sort() {
        if (_context.SortComparer) std::ranges::stable_sort(_context.Data, _context.SortComparer);
    }

private:
    int ItemCount() const override { return _context.Data.size(); }
    void Fill(WidgetBase& widget, int index) override {
        dynamic_cast<TWidget&>(widget).SetContext(_context.Data[index]);
    }

    Context _context;
};

} // namespace Korvane::Client
