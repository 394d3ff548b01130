// Candles round a circle. A tap puts a lighter there, and the player drags its flame from candle to candle until all burn.
#include "Chapter/Scene/ScenePopUp.h"
#include "Parts.h"

namespace Quarrow::DQ::Popups::SummoningCirclePopup {

class Candle : public Component {
public:
    // The lighter skips a candle with this flag, and the manager counts it as burning. LitCandle
    // sets it before the block runs, and leaves _CandleLit itself alone.
    bool _CandleIngnited = false;
    Ref<Object> REQUIRED(_CandleLit); // its look while it burns
    Ref<Flow::Block> FIELD(LitCandleBlock);

    void LitCandle() {
        _CandleIngnited = true;
        RunBlock(LitCandleBlock);
    }

private:
    void Started() override { _CandleIngnited = _CandleLit->IsActiveSelf(); } // the scene may have restored it
};

class CandleManager : public Component {
public:
    std::vector<Ref<Candle>> FIELD(m_Candles);
    Ref<Flow::Block> FIELD(exeuteBlock);

    void CheckNoCandlesIgnited() {
        // The check for an empty list is needed because all_of is true for one, which would run
        // the block with nothing lit.
        if (!m_Candles.empty() && std::ranges::all_of(m_Candles, &Candle::_CandleIngnited))
            RunBlock(exeuteBlock);
    }
};

class Lighter : public TapOrDrag {
public:
    Ref<ScenePopUp> REQUIRED(m_scenePopup); // while this close-up opens or closes, the lighter does nothing
    std::vector<Ref<Object>> REQUIRED(m_ClampObjects);
    float FIELD(_feasibleDistToIluminate); // units
    std::vector<Ref<Candle>> FIELD(m_Candles);
    Ref<CandleManager> REQUIRED(candleManager);
    Ref<Object> REQUIRED(m_CandleTip); // its flame
    Ref<SpriteRenderer> FIELD(spriteRenderer);

private:
    void Started() override;
    void Tapped() override { LightCandles(); }
    bool Grip() override { return Follows(); }
    bool Follows() const override { return !m_scenePopup->GetPopupTransitionState(); }
    Vec2 Limit(Vec2 place) const override { return ClampedBetween(place, m_ClampObjects); }
    void Dragged() override { LightCandles(); }
    // A forced release lights nothing.
    void LetGo(bool forced) override {
        if (!forced)
            LightCandles();
    }
    void LightCandles();
};

class PlaceLighter : public Component, public PointerDownHandler {
public:
    Ref<Object> REQUIRED(m_Lighter);
    Ref<Flow::Block> FIELD(exeuteBlock); // shows it

private:
    void OnPointerDown(PointerEvent& event) override {
        // While the lighter is out, another tap leaves it where it is.
        if (m_Lighter->IsActive())
            return;
        // The place comes first, so that the block shows the lighter already under the finger.
        m_Lighter->SetPosition(event.world);
        RunBlock(exeuteBlock);
    }
};

COMPONENT(Candle, LitCandle)
COMPONENT(CandleManager, CheckNoCandlesIgnited)
COMPONENT(Lighter)
COMPONENT(PlaceLighter)

void Lighter::Started() {
    // Only a lighter without a given picture takes its own and gets order 21; a given one keeps
    // its order.
    if (!spriteRenderer) {
        spriteRenderer = Get<SpriteRenderer>();
        spriteRenderer->_Order = 21;
    }
}

void Lighter::LightCandles() {
    // Asked again here, because a tap or a release doesn't ask Follows on its way to this method.
    if (!Follows())
        return;
    // The distance runs from the flame, not from the lighter's own position, and must be smaller
    // than the limit: with a limit of 1, a candle 0.9 away catches fire and one exactly 1 away
    // doesn't.
    for (const Ref<Candle>& candle : m_Candles)
        if (!candle->_CandleIngnited &&
            Distance(candle->Owner()->Position(), m_CandleTip->Position()) < _feasibleDistToIluminate) {
            candle->LitCandle();
            // Reached only for a newly lit candle, so moving on over burning ones doesn't run the
            // manager's block again.
            candleManager->CheckNoCandlesIgnited();
        }
}

} // namespace Quarrow::DQ::Popups::SummoningCirclePopup
