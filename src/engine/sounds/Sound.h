#pragma once

#include "platform/base/Enum.h"

// All sounds of the game. Each name is also the name of its clip.
ENUM(Sound, Sound_Building_ClickDefault, Sound_Button_ClickDefault, Sound_Button_Success, Sound_LevelUp_01,
     Sound_Plant_ChoseCut, Sound_Plant_Cut, Sound_Product_ClickDefault, Sound_Resouce_GetCoin,
     Sound_Resouce_GetDiamand, Sound_Resouce_GetExp, Sound_Resouce_GetProduct, Sound_Resouce_GetFlower,
     Sound_Shop_Build01, Sound_Shop_Build02, Sound_SpeedUp, Sound_Truck, Sound_Plant, Sound_Button_Success_1,
     Sound_Button_Success_2, Sound_Button_Success_3, Sound_Button_Success_4, Sound_Button_Success_5,
     Sound_Button_Success_6, Sound_Cut, Sound_LevelUp_02, Sound_Watering, Sound_Dig, Sound_Drilling,
     Sound_Bomb, Sound_ExcavationSand, Sound_ExcavationMud, Sound_TrainStart, Sound_TrainRuning,
     Sound_TrainBrake, Sound_Plane, Sound_CopySuccess, Sound_PaperFloating, Sound_PaperTuring, Sound_Car,
     Sound_ChatSend, Sound_PaperTuring_02, Sound_delete, Sound_MakeFlower, Sound_GiftOpen, Sound_MakeProduct,
     Sound_CollectProduct, Sound_TimeMax, Sound_ClickMachine, Sound_ClickApiary, Sound_TruckStart,
     Sound_TruckStop, Sound_Gift_Click, Sound_Expend, Sound_checkIn, Sound_AdjustDirection, UI_ClickBuilding,
     UI_ClickChapel, UI_ClickFurnace, UI_ClickTree, UI_ClickWorkShop, UI_MakeBamboo, UI_MakeCeramic,
     UI_MakeGlass, UI_MakeMetal, UI_MakeWood, UI_ProductComplete, Amb_Lake_loop, UI_ChangeScene,
     Sound_ClickClaim, UI_ClickFlowers, UI_DialogPopsUp, UI_ClickTrainOrder, UI_ClickCompartment,
     UI_LoadingDown, UI_ClickDeliver, UI_ClickDeliverOrders, UI_ClickRareCollection, UI_BookOpen,
     UI_BookTurnPage, UI_ClickMessageMenu, UI_ClickSocialMenu, UI_WapChangeFlower, UI_WapChangeWarps,
     UI_NewBuildingCon, UI_ClickFlowerStands, UI_FurnitureRecover, UI_ClickCion, UI_RightBar_PopOut,
     UI_RightBar_PopIn, UI_PaperOpen, UI_Warn)

// The music.
ENUM(BGM, BGM_Verdania)
