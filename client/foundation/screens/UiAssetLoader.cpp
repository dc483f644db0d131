/*
 * Derives the bundle name from the enumerator's name in lower case: MessageDialog gives
 * "ui_messagedialog".
 */
#include "client/foundation/screens/UiAssetLoader.h"
#include "client/foundation/screens/UiId.h"
#include <boost/algorithm/string/case_conv.hpp>

namespace Korvane::Client {

std::string UiAssetLoader::GetBundleId(UiId id) { return "ui_" + boost::to_lower_copy(std::string(NameOf(id))); }

} // namespace Korvane::Client
