namespace Client;

/// <summary>The family of a skill's part, which decides how it is shown.</summary>
public enum SKILLTEXT
{
    ST_NONE,
    ST_QIANGHUA,
    ST_RUOHUA,
    ST_HUIFU,
    ST_HUOJI,
    ST_LUOLEI,
    ST_HAOLING,
    ST_QIANGHUA_SUPER,
    ST_DUJI,
    ST_JUYAN,
    ST_FENGZHEN,
    ST_XUANBING,
    ST_BINGJIANG,
    ST_YUANJUNJI,
    ST_TIANBIAN,
    ST_QIBING,
    ST_JIANGHUN,
    ST_SHIELDPOINT,
    ST_VULNERABLE,
    ST_COUNT,
}
