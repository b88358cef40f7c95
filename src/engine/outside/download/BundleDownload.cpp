/*
 * Joins a Transfer, which works on a thread of its own, to the frames of a client. Send starts the
 * transfer and enters the download in the client's list, and a function that posts itself again
 * polls that list until it is empty. Poll takes over progress and outcome, so that the fields a
 * caller reads change only there.
 */
#include "engine/outside/download/BundleDownload.h"

#include "engine/content/Bundle.h"
#include "engine/files/Crypto.h"
#include "engine/outside/download/Transfer.h"
#include "engine/scene/Client.h"

namespace engine {

// Keeps a client's downloads until they are done, or it ends.
struct BundleDownload::UnderWay {
  void Add(BundleDownload* download) {
    // Asked before the download is added: only the first one starts the polling, as a second chain
    // would poll everything twice.
    if (downloads.empty()) PollNextFrame();
    downloads.push_back(download);
  }
  void PollNextFrame() {
    Client::Current().Post([this] {
      for (BundleDownload* download : downloads) download->Poll();
      // Poll leaves a finished download without a transfer, so it has to leave the list before the
      // next round. This may drop the last reference to it.
      std::erase_if(downloads, [](const BundleDownload* download) { return download->IsDone(); });
      if (!downloads.empty()) PollNextFrame();
    });
  }

  std::vector<Ref<BundleDownload>> downloads;
};

BundleDownload::BundleDownload(std::string address, uint32_t version)
    : address_(std::move(address)), version_(version) {}

BundleDownload::~BundleDownload() = default;

void BundleDownload::Send() {
  if (transfer_ || isDone_) return;
  Client& client = Client::Current();
  const std::string& data = client.settings.dataFolder;
  // A hash makes a valid folder name of any address. Each address has its own folder, with the
  // version as the name of the file.
  const std::string cache =
      data.empty() ? "" : data + "/downloads/" + Crypto::ToHex(Crypto::Md5(address_)) + "/";
  transfer_ = std::make_unique<Transfer>(Transfer::Order{address_, cache, std::to_string(version_)});
  client.Of<UnderWay>().Add(this);
}

Bundle* BundleDownload::Result() const { return bundle_; }

void BundleDownload::Poll() {
  progress_ = transfer_->Progress();
  const Transfer::Result* result = transfer_->Outcome();
  if (!result) return;
  isDone_ = true;
  isNetworkError_ = result->kind == Transfer::Result::NetworkError;
  isHttpError_ = result->kind == Transfer::Result::HttpError;
  error_ = result->error;
  if (result->archive) {
    progress_ = 1;
    // The name comes into logs, and a query may hold a key.
    const std::string path = address_.substr(0, address_.find('?'));
    // A path that ends in "/maps/town.bundle?key=1" gives the name "town.bundle".
    bundle_ = Bundle::Open(address_ + " " + std::to_string(version_), path.substr(path.rfind('/') + 1),
                           result->archive);
  }
  if (!result->warning.empty()) Log::Warning("A download couldn't be kept: " + result->warning);
  // Comes last, since result points into the transfer.
  transfer_ = nullptr;
}

}  // namespace engine
