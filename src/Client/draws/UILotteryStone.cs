using Engine;

namespace Client;

/// <summary>The panel of the stone draw.</summary>
public class UILotteryStone : Component;
