#pragma once
#include "common/errors/Errors.h"
#include <algorithm>
#include <functional>
#include <vector>

namespace Korvane::Client {

/// The highest number in the rows of a configuration document. Without rows the document is missing.
template <class Row> int Highest(const std::vector<Row>& rows, int Row::* number) {
    if (rows.empty()) throw Common::InvalidOperationException("A configuration document is missing or empty.");
    return std::invoke(number, std::ranges::max(rows, {}, number));
}

} // namespace Korvane::Client
