/*
 * Names the effects and declares the call that puts one on an object; `Attach` has an empty body,
 * so a call changes nothing.
 */
#pragma once

// Not built yet: effects on things of the map.

#include <vector>

#include "platform/base/Enum.h"
#include "platform/scene/Object.h"

ENUM(FX, EF_dengjitisheng, EF_gongjushengchan, EF_huodewupin, EF_jianzhushengji, EF_jingyanhuoqu,
     EF_dikuaijiesuo, EF_jinbidiaoluo, FX_shengjicangkuA01, FX_kuojianhuadianA01, EF_jiasuxiaoguoA01,
     EF_wenzishanguangA01, FX_shoushijihuohuaA01, FX_fangzhijianzhuA01, FX_guanmukanfaA01, FX_huafenjiA01,
     FX_shengwangjianzhuA01, FX_chengjiujiangliA02_OK, FX_ShouHuo, FX_kuangdong_chutou_A01,
     FX_kuangdong_dianzuan_A01, FX_kuangdong_zhayao_A02, FX_anniu_denglulingjiang_A02)

struct EFX {
  // Object, effect and offset are enough for a call; both lists are then empty.
  static void Attach(const Ref<Object>& to, FX effect, Vec3 offset, const std::vector<int>& size = {},
                     const std::vector<int>& tableIds = {})
  {
  }
};
