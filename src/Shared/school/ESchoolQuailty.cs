namespace Shared;

/// <summary>How good one half of a school skill is.</summary>
public enum ESchoolQuailty
{
    ESQ_None = 0,
    ESQ_N = 1,
    ESQ_R = 2,
    ESQ_SR = 3,
    ESQ_SSR = 4,
}
