namespace Client;

/// <summary>What a troop of a siege is seen to do.</summary>
public enum EffectStateID
{
    ES_Idle = 0,
    ES_Move = 1,
    ES_Long_Dist_Attack = 2,
    ES_Hand_Attack = 3,
    ES_ClimbUp = 4,
    ES_ClimbDown = 5,
    ES_Die = 6,
    ES_Broken_Lv1 = 7,
}
