#pragma once

#include <vector>

#include "engine/label.h"

namespace ZR {

// VipProgressLine says what the next VIP level costs, in cyan and yellow: "再充值54元RMB享受VIP4".
// The top-up screen and the VIP screen each have one, behind a first label of their layout.
class VipProgressLine {
  public:
    void Show(ink::Label& first, int yuan, int nextLevel);
    void Clear();  // all but the first label

  private:
    std::vector<ink::Ref<ink::Label>> m_Labels;
};

}  // namespace ZR
