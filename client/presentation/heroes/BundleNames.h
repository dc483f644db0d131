#pragma once
#include "common/checks/Checks.h"
#include <boost/algorithm/string/case_conv.hpp>

namespace Korvane::Client {

/// The bundle with a character's pictures. Throws an ArgumentException that names the parameter if the id is empty.
inline std::string PictureBundleOf(const std::string& assetId, const char* paramName = "assetBundleId") {
    return boost::to_lower_copy(Common::VerifyNotEmpty(assetId, paramName)) + "2d";
}

} // namespace Korvane::Client
