/*
 * Defines the analytics event for a claimed gift and the two classes behind it: the factory looks
 * up the resource names and builds the event, and the logger sends it.
 */
#pragma once
#include "model/resources/Resource.h"

namespace Korvane::Client {

class IAnalyticsAdapter;
class IResourceFacade;

struct DailyGiftEvent {
    // The gift's number, counted from 1, not its index.
    int Id = 0;
    std::string Details; // "Gold-100,Chest-1"
};
BOOST_DESCRIBE_STRUCT(DailyGiftEvent, (), (Id, Details))

class DailyGiftEventFactory {
public:
    explicit DailyGiftEventFactory(IResourceFacade& resources) : _resourceFacade(resources) {}
    DailyGiftEvent Create(int number, const std::vector<Model::ResourceQuantity>& rewards) const;

private:
    IResourceFacade& _resourceFacade;
};

class DailyGiftAnalytics {
public:
    DailyGiftAnalytics(IAnalyticsAdapter& analytics, IResourceFacade& resources)
        : _analyticsAdapter(analytics), _eventFactory(resources) {}
    /// The first gift has the number 1.
    void LogDailyGiftClaimed(int number, const std::vector<Model::ResourceQuantity>& rewards);

private:
    IAnalyticsAdapter& _analyticsAdapter;
    // Owned, but it keeps a reference to the resource facade, which must outlive this object.
    const DailyGiftEventFactory _eventFactory;
};

} // namespace Korvane::Client
