#pragma once

#include "platform/base/Enum.h"

// The effects. Each name is also the name of a layout in "EFX/" and of rows in the table.
ENUM(FX, EF_dengjitisheng, EF_gongjushengchan, EF_huodewupin, EF_jianzhushengji, EF_jingyanhuoqu,
     EF_dikuaijiesuo, EF_jinbidiaoluo, FX_shengjicangkuA01, FX_kuojianhuadianA01, EF_jiasuxiaoguoA01,
     EF_wenzishanguangA01, FX_shoushijihuohuaA01, FX_fangzhijianzhuA01, FX_guanmukanfaA01, FX_huafenjiA01,
     FX_shengwangjianzhuA01, FX_chengjiujiangliA02_OK, FX_ShouHuo, FX_kuangdong_chutou_A01,
     FX_kuangdong_dianzuan_A01, FX_kuangdong_zhayao_A02, FX_anniu_denglulingjiang_A02)
