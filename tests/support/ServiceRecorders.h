#pragma once

#include <deque>
#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "economy/prices/IPrice.h"
#include "economy/quests/ITaskDispatcher.h"
#include "engine/scene/SceneObject.h"
#include "online/backend/IServer.h"
#include "services/ads/IADS.h"
#include "services/analytics/IAnalytics.h"

namespace Morvik {

// Base of the services that only write down what is asked of them, a line for each call:
//
//   auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
//   price->Pay(payer, {}, 1);
//   EXPECT_THAT(analytics->Take(), ElementsAre("soft_currency category=shop item_id=prices.hat value=75"));
class ServiceRecorder : public StaticBehaviour {
 public:
  template <class Recorder>
  static Recorder* Add() {
    return engine::SceneObject::Create("Recorder")->Add<Recorder>();
  }

  // The lines since the last call.
  std::vector<std::string> Take() { return std::exchange(lines_, {}); }

 protected:
  void Record(std::string line, Dictionary* values = nullptr);

 private:
  std::vector<std::string> lines_;
};

class TaskRecorder : public ServiceRecorder, public virtual ITaskDispatcher {
 public:
  Morvik::StaticType StaticType() override { return StaticType::TaskDispatcher; }
  bool DebugEnabled() override { return false; }
  std::vector<Ref<Data>> Quests() override { return {}; }
  Data* GetQuest(const std::string&) override { return nullptr; }
  void ResetDay() override {}
  void Increment(const std::string& id, double by) override { Record(id + " " + Value(by).ToText()); }
  bool QuestAvailable(const std::string&) override { return true; }
};

class AnalyticsRecorder : public ServiceRecorder, public virtual IAnalytics {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Analytics; }
  void SendEvent(const std::string& eventName, Dictionary* data) override { Record(eventName, data); }
  void SendADS(const std::string& eventName, Dictionary* data) override { Record("ADS " + eventName, data); }
  void SendBuffer() override {}
};

// Its lines are the placements that were shown. An advert runs until the test ends it.
class AdsRecorder : public ServiceRecorder, public virtual IADS {
 public:
  bool isAvailable = true;

  bool IsShowing() const { return !showing_.empty(); }
  // Ends the oldest one.
  void Finish(bool watched);

  Morvik::StaticType StaticType() override { return StaticType::AdsManager; }
  void Init() override {}
  void ShowAds(const std::string& placementId, const engine::Event<bool>& action) override;
  bool AdAvailable(const std::string&) override { return isAvailable; }
  void StopAds(const std::string& placementId) override { Record("Stop " + placementId); }

 private:
  std::deque<engine::Event<bool>> showing_;
};

// "StartUnlock ItemId=lootboxes.1", "OpenContainer lootboxes.1". It answers only when the test calls a
// callback.
class ServerRecorder : public ServiceRecorder, public virtual IServer {
 public:
  // Of the last call of each kind.
  engine::Event<bool, Dictionary*> answerScript;
  engine::Event<bool, std::vector<Ref<IPrice>>> answerContainer;

  Morvik::StaticType StaticType() override { return StaticType::Server; }
  bool SendPeriodic() override { return sendPeriodic_; }
  void SetSendPeriodic(bool send) override { sendPeriodic_ = send; }
  bool DebugEnabled() override { return false; }
  IServerRequestFactory* ServerRequestFactory() override { return nullptr; }
  void RunScript(const std::string& functionName, const Params& parameters) override {
    RunScript(functionName, {}, parameters);
  }
  void RunScript(const std::string& functionName, const engine::Event<bool, Dictionary*>& result,
                 const Params& parameters) override;
  void OpenContainer(const engine::Event<bool, std::vector<Ref<IPrice>>>& callback,
                     const Params& parameters) override;
  void GetTops() override { Record("GetTops"); }

 private:
  bool sendPeriodic_ = true;
};

}  // namespace Morvik
