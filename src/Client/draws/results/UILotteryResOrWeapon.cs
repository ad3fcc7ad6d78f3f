using Engine;

namespace Client;

/// <summary>One box of weapons or runes.</summary>
public class UILotteryResOrWeapon : Component
{
    public void SetData(ECardLotteryType eType, int nCount, int nFlag) => Unfinished.Request();
}
