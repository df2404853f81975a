// The sheet on which a store asks for money, where there is no store: it takes play money.
#pragma once

#include "common/ui/Screen.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

class PlayMoneyUIManager : public UIBase {
 public:
  using Payment = LocalServer::Payment;
  using WhenPaid = std::function<void(Payment how)>;

  WIDGETS(ButtonEnum, Close_Button, Buy_Button, Later_Button)
  WIDGETS(TextEnum, Set_Question)

  void OnInit();
  void OnOpenUI(std::string_view productId, WhenPaid whenPaid);
  void OnCloseUI() { End(Payment::None); }

 private:
  void End(Payment how);

  WhenPaid whenPaid;
};

extern Screen<PlayMoneyUIManager> PlayMoneyUIMgr;

}  // namespace Tovalen
