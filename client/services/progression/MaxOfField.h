#pragma once
#include "common/errors/Errors.h"
#include <algorithm>
#include <functional>
#include <vector>

namespace Korvane::Client {

/// The maximum of a field over the rows of a configuration document. Throws if there are no rows.
template <class Row> int MaxOfField(const std::vector<Row>& rows, int Row::* number) {
    if (rows.empty()) throw Common::InvalidOperationException("A configuration document is missing or empty.");
    return std::invoke(number, std::ranges::max(rows, {}, number));
}

} // namespace Korvane::Client
