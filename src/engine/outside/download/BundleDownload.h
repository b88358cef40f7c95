#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/objects/Ref.h"

namespace engine {

class Bundle;
class Transfer;

// A request for a bundle at an HTTP or HTTPS address. What arrives is kept in the player's data folder, and
// serves for the same address and version without any server. No frame waits for it: its state changes only
// at the start of one. It logs no failure; that is for whoever has asked.
//
//   Ref<BundleDownload> download = New<BundleDownload>(address, version);
//   download->Send();
//   co_await Until(download, &BundleDownload::IsDone);
class BundleDownload : public Object {
 public:
  BundleDownload(std::string address, uint32_t version);
  ~BundleDownload() override;

  // From then on it goes to its end, whether anybody holds it or not. A second call does nothing.
  void Send();

  bool IsDone() const { return isDone_; }
  // 0 to 1; negative until the size is known.
  float Progress() const { return progress_; }
  // No server was reached, or it has broken off; the server has answered with an error.
  bool IsNetworkError() const { return isNetworkError_; }
  bool IsHttpError() const { return isHttpError_; }
  // One line, without the address. Also when all has arrived but is no bundle.
  const std::string& Error() const { return error_; }
  // The open bundle; none before the end, and after any error.
  Bundle* Result() const;

 private:
  struct UnderWay;

  void Poll();

  const std::string address_;
  const uint32_t version_;
  std::unique_ptr<Transfer> transfer_;
  Ref<Bundle> bundle_;
  std::string error_;
  float progress_ = -1;
  bool isDone_ = false;
  bool isNetworkError_ = false;
  bool isHttpError_ = false;
};

}  // namespace engine
