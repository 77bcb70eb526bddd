#pragma once

#include "map/things/BuildingChangeReq.h"
#include "net/Requests.h"

// Requests about the steps of a building. It is named by its first cell and its layer.

// Starts the next upgrade step.
IMMEDIATE_REQUEST(BuildingUpgradeReq, BuildingChangeReq, BuildingUpgrade, (int, userId), (Grid, start),
                  (PutItemLayer, layer), (int, reqTime))
// Opens a finished building: the player has cut its ribbon.
IMMEDIATE_REQUEST(BuildingCutRibbonReq, BuildingChangeReq, BuildingCutRibbon, (int, userId), (Grid, start),
                  (PutItemLayer, layer))
// Ends the building time now, for this many gems.
IMMEDIATE_REQUEST(BuildingPayForSpeedUpReq, Request, BuildingPayForSpeedUp, (int, userId), (Grid, start),
                  (PutItemLayer, layer), (int, cliCost), (int, reqTime))
