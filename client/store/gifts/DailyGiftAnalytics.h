#pragma once
#include "model/resources/Resource.h"

namespace Korvane::Client {

class IAnalyticsAdapter;
class IResourceFacade;

struct DailyGiftEvent {
    int Id = 0;
    std::string Details; // "Gold-100,Chest-1"
};
BOOST_DESCRIBE_STRUCT(DailyGiftEvent, (), (Id, Details))

class DailyGiftAnalytics {
public:
    DailyGiftAnalytics(IAnalyticsAdapter& analytics, IResourceFacade& resources)
        : _analyticsAdapter(analytics), _resourceFacade(resources) {}
    /// The first gift has the number 1.
    void LogDailyGiftClaimed(int number, const std::vector<Model::ResourceQuantity>& rewards);

private:
    std::string CreateDetailsString(const std::vector<Model::ResourceQuantity>& rewards) const;

    IAnalyticsAdapter& _analyticsAdapter;
    IResourceFacade& _resourceFacade;
};

} // namespace Korvane::Client
