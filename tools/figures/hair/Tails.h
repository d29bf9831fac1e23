// Tied hair: tails, plaits, buns and ringlets.
#pragma once
#include "tools/figures/hair/Headwear.h"
#include "tools/figures/hair/Locks.h"

namespace tools::figures {

class TailMaker : public LockMaker {
protected:
    using LockMaker::LockMaker;

    bool IsTied() const;  // whether her ties hold all hair of the back
    void Drawn();         // hair that is combed to its ties
    void Tails();
    void Nape();          // the short hair that no tie reaches
    // Hair that is wound around a path, which it begins to follow at the share `from`.
    void Ringlet(const std::vector<Vector3>& path, float from, float radius, const SwayChain* chain, float swingFrom);
    // The path of what hangs over a shoulder to the front.
    std::vector<Vector3> OverShoulder(Vector3 tie, float length) const;

    const HairSurface onLocks_ = [this](Vector3 way, float lift) { return Out(way, lift + (style_.cut == "layered" ? 0.006f : 0)); };  // for ornaments

private:
    bool IsLow() const { return style_.tails.starts_with("low-"); }
    static constexpr float LowTied = 0.24f;  // the share of a low tail's path at which it is tied
    const Color& TieColor() const { return style_.ribbon.a > 0 ? style_.ribbon : style_.ornamentColor; }
    std::vector<Vector3> Ties() const;  // where most kinds of tails are tied, as directions from the middle of the head
    float Waved(float fallen) const;
    std::vector<Vector3> Falling(Vector3 tie, float length, float rise = 1) const;
    std::vector<Vector3> PlaitedFrom(Vector3 tie) const;
    void Tie(Vector3 tie, const std::vector<Vector3>& path, const Weights& swings);  // swings: how a low tail's bow moves
    void Tail(const std::string& name, Vector3 tie);
    void Braid(const std::string& name, const std::vector<Vector3>& path, float fat);
    void Bun(Vector3 tie, float size);
    void SideBraid();
    void HalfUp();
};

}  // namespace tools::figures
