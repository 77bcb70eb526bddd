/*
 * Each entry pairs a function declared in `GuideAnswers` with what the guide answers. Static
 * members are entered by their address. The others are wrapped in functions that fetch the guide's
 * instance only when somebody calls them.
 */
#include "guide/BeginnerGuidance.h"
#include "items/town/FeatureAnswers.h"

// Connects the functions of `GuideAnswers`, which lower folders use, with the guide.

using Answer = FeatureAnswers::Answer;

// Filled during static initialization, so no entry may ask for the guide's instance here, only
// inside its function.
static const Answer answers[] = {
    {GuideAnswers::IsCarRelatedGuideFinished, &BeginnerGuidance::IsCarRelatedGuideFinished},
    {GuideAnswers::IsFlowerSellRelatedGuideFinished, &BeginnerGuidance::IsFlowerSellRelatedGuideFinished},
    {GuideAnswers::DisablePlantBehaviour, &BeginnerGuidance::DisablePlantBehaviour},
    {GuideAnswers::WantedCrop, &BeginnerGuidance::WantedCrop},
    {GuideAnswers::IsWaitingFor, &BeginnerGuidance::IsWaitingFor},
    {GuideAnswers::TellAndTry, [] { BeginnerGuidance::Instance()->TellAndTry(); }},
    {GuideAnswers::RefreshStickyArrow, [] { BeginnerGuidance::Instance()->RefreshStickyArrow(); }},
    {GuideAnswers::OnFlowerOffered, [](int itemDefId) { BeginnerGuidance::SellFlowerDefindId = itemDefId; }},
    {GuideAnswers::TriggerUIEvent,
     [](const auto& ui, auto type) { BeginnerGuidance::TriggerUIEvent(ui, type); }},
    {GuideAnswers::OnPutAway, &BeginnerGuidance::HelpToDoBackTrack},
};
