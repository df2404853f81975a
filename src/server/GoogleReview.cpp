#include "server/GoogleReview.h"

#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "save/ClientSave.h"
#include "services/Services.h"
#include "services/StoreService.h"

namespace Tovalen {

Routine GoogleReviewSystem::OnShowReviewPopup() {
  if (GetData::UserInfo().IsReviewed) co_return;
  const Call<Done> request = Services::Get().Store.RequestReview();
  co_await request;
  if (!request.Answer().IsFound()) co_return;
  GetData::UserInfo().IsReviewed = true;
  SaveLoadSaveRequestSystem::OnSetClientUserInfoSaveRequest();
}

}  // namespace Tovalen
