#pragma once

#include "data/records/Data.h"
#include "economy/timers/ReferenceTimeComplete.h"

namespace Morvik {

// Where a timed action of the player stands: idle, in process, timed out, completed. Nothing watches its
// timer: windows call TimeOutCheck, and so does each reading of its stored form.
class DataTimeComplete : public Data {
 public:
  ReferenceTimeComplete* Reference() override { return As<ReferenceTimeComplete>(Data::Reference()); }

  bool InProcess() const { return inProcess_; }
  void SetInProcess(bool value) { inProcess_ = value; }
  bool IsTimeOut() const { return isTimeOut_; }
  void SetIsTimeOut(bool value) { isTimeOut_ = value; }
  bool IsCompleted() const { return isCompleted_; }
  void SetIsCompleted(bool value) { isCompleted_ = value; }
  // How many this run has used.
  int64_t SpeedUpCount() const { return speedUpCount_; }
  void SetSpeedUpCount(int64_t count) { speedUpCount_ = count; }
  double SpeedUpTime() { return Reference()->SpeedUpTime(); }
  bool SpeedUpAvailable() { return speedUpCount_ < Reference()->speedUpCount; }
  // One more speed-up would finish the run.
  bool CompleteByAds() { return Reference()->priceTime->Left() <= SpeedUpTime(); }

  // Pays the price and starts the timer.
  virtual bool TryStartAction(IPayer* payer);
  // In process, without touching the timer.
  void ActivateProcess();
  // False when the run has used all. Only the next check sees whether the time is over by it.
  bool SpeedUp();
  // Finishes the run: for the time price, or for nothing.
  bool TimeOutAtOnce(IPayer* payer);
  void TimeOutAtOnce(bool ads);
  // Ends a run whose time is over; true when it did.
  bool TimeOutCheck();
  bool FullDownTime();
  // True once after a run whose end the player has neither seen nor paid for.
  bool TakeTimeOutNews();

  virtual void OnTimeOut();
  virtual void OnActionComplete();
  using Data::Reset;
  // Idle again.
  virtual void Reset();

  bool CheckPay(IPrice* price, IPayer* payer, int64_t count) override;
  void Deserealize(Dictionary* dictionary) override;

 protected:
  void Keys(RecordKeys& keys) override;
  // Tells analytics of a step, with more values if there are any; and the backend.
  void ReportAction(const std::string& action, const Dictionary& more = {});
  void RunScript(const std::string& name);

 private:
  bool inProcess_ = false;
  bool isTimeOut_ = false;
  bool isCompleted_ = false;
  bool notificated_ = false;
  int64_t speedUpCount_ = 0;
};

}  // namespace Morvik
