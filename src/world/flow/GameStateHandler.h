#pragma once

#include <string>
#include <vector>

#include "core/services/PlainService.h"
#include "world/flow/IGameStateHandler.h"
#include "world/flow/PageRelationship.h"

namespace Morvik {

// Follows the pages, and turns keys into steps between them. It registers only at its start.
class GameStateHandler : public PlainService, public virtual IGameStateHandler {
 public:
  std::vector<PageRelationship> pageRelations;  // the first that applies counts

  Morvik::StaticType StaticType() override { return StaticType::GameStateHandler; }
  std::string Description() override { return "[GameStateHandler]"; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;

  bool IsLogin() override { return isLogin_; }
  void SetIsLogin(bool login) override { isLogin_ = login; }
  Page CurrentPage() override { return currentPage_; }
  void SetCurrentPage(Page page) override { currentPage_ = page; }
  Page LastPage() override { return lastPage_; }
  void SetLastPage(Page page) override { lastPage_ = page; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  void OnButton(const Params& parameters);
  void OnPage(Page page);
  void OnConfirmed(Page page);
  void GoBack();
  bool Applies(const PageRelationship& relation) const;

  Page currentPage_ = Page::None;
  Page lastPage_ = Page::None;
  bool isLogin_ = false;
  bool isBattle_ = false;  // from the battle page until the hub page
};

}  // namespace Morvik
