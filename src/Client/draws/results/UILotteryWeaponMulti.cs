using Engine;

namespace Client;

/// <summary>Many boxes of weapons.</summary>
public class UILotteryWeaponMulti : Component
{
    public void SetData(ECardLotteryType eType, int nCount, int nFlag, int time) => Unfinished.Request();
}
