/*
 * Opens bundles by name, counts their references and closes them. The map _bundles holds for each
 * name the open bundle, its last asynchronous opening and its count. An asynchronous load first
 * opens what is needed without counting, then ends in LoadBundle, where both kinds of load are
 * counted. UnloadBundle walks the list of names that WithDependencies builds from the manifests,
 * lowers the counts and closes what reaches zero.
 */
#include "client/foundation/bundles/AssetBundleService.h"
#include "client/foundation/assets/IAssetPathProvider.h"
#include "client/foundation/log/ILog.h"
#include "common/lists/Lists.h"
#include "common/tasks/Waits.h"
#include <boost/algorithm/string/case_conv.hpp>
#include <fmt/format.h>

namespace Korvane::Client {

static constexpr const char* ManifestAssetName = "AssetBundleManifest";
// Keep these in lower case, since UnloadBundle lowers a name before it looks here.
static const std::vector<std::string> BundleManifests{"mainmanifest",
                                                      "id_labyrinth_manifest",
                                                      "id_labyrinth_nodes_manifest",
                                                      "yellow_environment_manifest",
                                                      "purple_environment_manifest",
                                                      "green_environment_manifest",
                                                      "blue_environment_manifest"};

std::shared_ptr<Bundle> AssetBundleService::Open(const std::string& bundleName) {
    auto& record = _bundles[bundleName];
    if (record.bundle) return record.bundle;
    // An opening that is under way ends on this thread, so the wait consists of doing its work here.
    if (record.opening && !record.opening->done()) Log::Instance().Info("Waiting to loading bundle " + bundleName);
    return record.bundle = Bundle::Open(GetBundlePath(bundleName), bundleName);
}

Task<std::shared_ptr<Bundle>> AssetBundleService::OpenNewAsync(std::string bundleName) {
    auto opened = co_await Bundle::OpenAsync(GetBundlePath(bundleName), bundleName);
    // The record is looked up after the wait, since UnloadAllBundles may have replaced the map in
    // the meantime.
    auto& record = _bundles[bundleName];
    if (!record.bundle) record.bundle = std::move(opened); // a synchronous load may have come first
    co_return record.bundle;
}

Task<> AssetBundleService::OpenAsync(std::vector<std::string> bundleNames) {
    std::vector<Task<std::shared_ptr<Bundle>>> openings;
    for (const auto& name : bundleNames) {
        auto& record = _bundles[name];
        if (record.bundle) continue;
        // A running opening is shared, so two loads at once read the bundle a single time. A
        // finished one is replaced, as its bundle failed to open or has since been closed.
        if (!record.opening || record.opening->done()) record.opening = OpenNewAsync(name);
        openings.push_back(*record.opening);
    }
    co_await WhenAll(openings);
}

/// An app need not have every manifest.
static std::vector<std::string> AvailableManifests(const IAssetPathProvider& paths) {
    auto names = BundleManifests;
    std::erase_if(names, [&](const std::string& name) { return !paths.Has(name); });
    return names;
}

// Loads without dependencies, because finding those needs the very manifests read here. Each
// manifest bundle keeps the one reference that this load adds.
void AssetBundleService::ReadManifests() {
    _mainManifests.emplace();
    for (const auto& manifest : AvailableManifests(_pathProvider))
        if (auto read = GetAssetFromBundle<const BundleManifest>(manifest, ManifestAssetName, false))
            _mainManifests->push_back(std::move(read));
        else
            Log::Instance().Warning("[AssetBundleService] manifest IS NULL: " + manifest);
}

std::vector<std::string> AssetBundleService::WithDependencies(const std::string& bundleName) {
    if (!_mainManifests) ReadManifests();
    std::vector<std::string> names{bundleName};
    for (const auto& manifest : *_mainManifests)
        for (auto& each : manifest->DependenciesOf(bundleName)) names.push_back(std::move(each));
    return names;
}

std::shared_ptr<Bundle> AssetBundleService::LoadBundle(const std::string& bundleName, bool loadBundleDependencies) {
    auto bundle = Open(VerifyNotEmpty(bundleName, "bundleName"));
    // A missing bundle returns before anything is counted. A dependency that does not open is
    // still counted and does not fail the load.
    if (!bundle) return bundle;
    for (const auto& each : loadBundleDependencies ? WithDependencies(bundleName) : std::vector{bundleName}) {
        Open(each);
        ++_bundles[each].references;
    }
    return bundle;
}

Task<std::shared_ptr<Bundle>> AssetBundleService::LoadBundleAsync(std::string bundleName, bool loadBundleDependencies) {
    VerifyNotEmpty(bundleName, "bundleName");
    const Task<> nextFrame = MainQueue::Current().NextRun(); // the load never ends within the call
    // WithDependencies reads the manifests synchronously, so their bundles are opened on workers
    // first.
    if (loadBundleDependencies && !_mainManifests) co_await OpenAsync(AvailableManifests(_pathProvider));
    co_await OpenAsync(loadBundleDependencies ? WithDependencies(bundleName) : std::vector{bundleName});
    co_await nextFrame;
    if (auto bundle = LoadBundle(bundleName, loadBundleDependencies)) co_return bundle;
    throw NullReferenceException("Could not load bundle: " + GetBundlePath(bundleName));
}

// ---- closing

void AssetBundleService::Record::Close(bool unloadAllLoadedObjects) {
    // Emptying the field first makes a second Close do nothing, which matters for names listed
    // twice.
    if (const auto closed = std::exchange(bundle, nullptr)) closed->Unload(unloadAllLoadedObjects);
}

void AssetBundleService::UnloadBundle(const std::string& bundleName, bool unloadAllLoadedObjects) {
    const auto found = _bundles.find(bundleName);
    if (found == _bundles.end() || !found->second.bundle) return;
    // Manifest bundles close at once, whatever their count. The manifests already read stay in
    // _mainManifests.
    if (IndexOf(BundleManifests, boost::to_lower_copy(bundleName)) >= 0)
        return found->second.Close(unloadAllLoadedObjects);
    const auto names = WithDependencies(bundleName);
    // All counts are lowered before any bundle closes. With the names a, b, b and b at 2, b goes
    // to 1, then 0, and is closed below.
    for (const auto& each : names) _bundles[each].references = std::max(0, _bundles[each].references - 1);
    for (const auto& each : names)
        if (_bundles[each].references == 0) _bundles[each].Close(unloadAllLoadedObjects);
}

void AssetBundleService::UnloadAllBundles(bool unloadAllLoadedObjects) {
    // Taking the map out first drops the counts too, and leaves an empty one for loads made while
    // closing.
    for (auto& [name, record] : std::exchange(_bundles, {})) record.Close(unloadAllLoadedObjects);
}

// ---- queries

std::string AssetBundleService::GetBundlePath(const std::string& bundleId) const {
    return _pathProvider.GetPath(bundleId);
}

int AssetBundleService::GetReferenceCountOfBundle(const std::string& bundleId) const {
    const auto found = _bundles.find(bundleId);
    return found == _bundles.end() ? 0 : found->second.references;
}

void AssetBundleService::PrintReferences() const {
    std::vector<std::pair<int, std::string>> counts;
    for (const auto& [name, record] : _bundles) counts.emplace_back(record.references, name);
    // The sort is stable, so equal counts keep the map's order by name: a 1, b 3, c 1 prints b, a,
    // c.
    std::ranges::stable_sort(counts, std::greater(), &decltype(counts)::value_type::first);
    Log::Instance().Info("Printing asset bundles counting references");
    for (const auto& [count, name] : counts) Log::Instance().Info(fmt::format("Bundle: {} => {}", name, count));
}

} // namespace Korvane::Client
