#pragma once
#include "common/json/Json.h"
#include <gtest/gtest.h>

/// Shows a record, an enumeration or a date in a failure as JSON instead of its bytes. Every test includes this by the
/// build's options. GoogleTest would look for a `PrintTo` only in the type's own namespace, of which there are many.
/// Polymorphic records are assets and components, which can only be read.
template <class T>
    requires(Common::Record<T> && !std::is_polymorphic_v<T>) || Common::DescribedEnum<T> ||
            std::same_as<T, Common::DateTime> || std::same_as<T, Common::Guid> || std::same_as<T, Common::FixedPoint>
class testing::internal::UniversalPrinter<T> {
public:
    static void Print(const T& value, std::ostream* out) { *out << Common::ToJson(value); }
};
